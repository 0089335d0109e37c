export { OnboardingLinkStep as default } from '@/components/shell/links/OnboardingLinkStep';
