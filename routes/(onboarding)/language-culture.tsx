export { LanguageCultureScreen as default } from '@/components/onboarding/steps/LanguageCultureScreen';
