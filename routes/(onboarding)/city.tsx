export { CityScreen as default } from '@/components/onboarding/steps/CityScreen';
