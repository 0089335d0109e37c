export { WorldCupModeScreen as default } from '@/components/onboarding/world-cup/WorldCupModeScreen';
