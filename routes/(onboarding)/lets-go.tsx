export { LetsGoScreen as default } from '@/components/onboarding/steps/LetsGoScreen';
