export { PrivacyScreen as default } from '@/components/onboarding/steps/PrivacyScreen';
