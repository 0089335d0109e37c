export { ProfileBasicsScreen as default } from '@/components/onboarding/steps/ProfileBasicsScreen';
