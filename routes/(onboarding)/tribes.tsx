export { TribesScreen as default } from '@/components/onboarding/steps/TribesScreen';
