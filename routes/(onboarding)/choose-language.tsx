export { ChooseLanguageScreen as default } from '@/components/onboarding/ChooseLanguageScreen';
