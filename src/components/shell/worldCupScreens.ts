// The World Cup's own screens, which only its season needs.

export { CityPulseScreen } from '@/components/worldCup/CityPulseScreen';
export { WorldCupLayout } from '@/components/worldCup/WorldCupGate';
export { WorldCupMatchesScreen } from '@/components/worldCup/WorldCupMatchesScreen';
