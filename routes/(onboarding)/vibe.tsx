export { VibeScreen as default } from '@/components/onboarding/steps/VibeScreen';
