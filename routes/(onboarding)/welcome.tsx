export { WelcomeScreen as default } from '@/components/onboarding/WelcomeScreen';
