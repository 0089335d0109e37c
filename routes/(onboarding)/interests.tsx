export { InterestsScreen as default } from '@/components/onboarding/steps/InterestsScreen';
