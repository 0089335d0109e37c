// The World Cup's screens, which are only needed during its season.

export { CityPulseScreen } from '@/components/worldCup/CityPulseScreen';
export { WorldCupCountryBarsScreen } from '@/components/worldCup/WorldCupCountryBarsScreen';
export { WorldCupCountryHubsScreen } from '@/components/worldCup/WorldCupCountryHubsScreen';
export { WorldCupCountriesScreen } from '@/components/worldCup/WorldCupFanGatheringScreen';
export { WorldCupLayout } from '@/components/worldCup/WorldCupGate';
export { WorldCupMatchday } from '@/components/worldCup/WorldCupMatchday';
export { WorldCupMatchesScreen } from '@/components/worldCup/WorldCupMatchesScreen';
export {
  WorldCupFanEventsScreen,
  WorldCupFanZonesScreen,
  WorldCupHotScreen,
  WorldCupLiveScreen,
} from '@/components/worldCup/WorldCupSectionListScreen';
export { WorldCupWatchPartiesScreen } from '@/components/worldCup/WorldCupWatchPartiesScreen';
