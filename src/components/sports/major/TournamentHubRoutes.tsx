import {
  TOUR_CHAMPIONSHIP_2026_MAJOR_EVENT,
  US_OPEN_2026_MAJOR_EVENT,
} from '@/domain/sports/majorEvents/tournaments';

import { MajorSportsEventHubScreen } from './MajorSportsEventHubScreen';

export function TourChampionshipRoute() {
  return <MajorSportsEventHubScreen config={TOUR_CHAMPIONSHIP_2026_MAJOR_EVENT} />;
}

export function UsOpenHubRoute() {
  return <MajorSportsEventHubScreen config={US_OPEN_2026_MAJOR_EVENT} />;
}
