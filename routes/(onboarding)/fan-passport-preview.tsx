export { FanPassportPreviewScreen as default } from '@/components/onboarding/steps/FanPassportPreviewScreen';
