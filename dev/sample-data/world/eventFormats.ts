import { EXHIBITIONS, FAMILY_SHOWS, STAGES } from './programme/arts';
import type { EventFormat } from './programme/eventFormat';
import { DINNERS, TASTINGS } from './programme/food';
import { CONCERTS, FESTIVALS, JAZZ_NIGHTS } from './programme/music';
import { GET_TOGETHERS, MARKETS, WORKOUTS } from './programme/neighborhood';
import { BEACH_PARTIES, CLUB_NIGHTS, ROOFTOP_SESSIONS } from './programme/nightlife';
import { BASKETBALL_GAMES, FAN_ZONES, SOCCER_GAMES, WATCH_PARTIES } from './programme/sports';

/**
 * Each city's events use the formats in this order. When the sample data is loaded, each city's first three events are
 * live, and the next two start soon.
 */
const EVERYWHERE: readonly EventFormat[] = [
  CONCERTS,
  CLUB_NIGHTS,
  DINNERS,
  WATCH_PARTIES,
  EXHIBITIONS,
  ROOFTOP_SESSIONS,
  MARKETS,
  JAZZ_NIGHTS,
  WORKOUTS,
  STAGES,
  BASKETBALL_GAMES,
  TASTINGS,
  FESTIVALS,
  SOCCER_GAMES,
  FAN_ZONES,
  GET_TOGETHERS,
  FAMILY_SHOWS,
];

export const listEventFormats = (hasBeach = false) =>
  hasBeach ? [...EVERYWHERE, BEACH_PARTIES] : EVERYWHERE;
