export { WorldCupTeamsScreen as default } from '@/components/onboarding/world-cup/WorldCupTeamsScreen';
