export { WorldCupPreferencesScreen as default } from '@/components/onboarding/world-cup/WorldCupPreferencesScreen';
