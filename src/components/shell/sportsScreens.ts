export { MatchHubScreen } from '@/components/sports/games/MatchHubScreen';
export { MajorSportsEventRoute } from '@/components/sports/major/MajorSportsEventHubScreen';
export {
  SuperBowlLayout,
  TourChampionshipLayout,
  UsOpenLayout,
} from '@/components/sports/major/SeasonalLayouts';
export {
  SuperBowlLiveRoute,
  SuperBowlWatchPartiesRoute,
} from '@/components/sports/major/SuperBowlWatchPartiesScreen';
export { HomeSports } from '@/components/sports/matchday/HomeSports';
export { MatchdayFeed } from '@/components/sports/matchday/MatchdayFeed';
export { TourChampionshipRoute, UsOpenHubRoute } from '@/components/sports/major/TournamentHubRoutes';
export { TeamSceneScreen } from '@/components/sports/TeamSceneScreen';
