export { OnboardingStackLayout as default } from '@/components/onboarding/OnboardingStackLayout';
