/*
 * Holds the fixed data of the 2026 Tour Championship: its time window, its four rounds as fixtures
 * and its player field. Rounds and players are built once, at module load, from short tables, and
 * their ids are derived there. Other code finds a round by id through a lookup over the same
 * array.
 */
import { fixtureLookup, type MajorEventFixture, type MajorEventPlayer } from './majorEvent';

export const TOUR_CHAMPIONSHIP_2026_ID = 'tour_championship_2026';
export const TOUR_CHAMPIONSHIP_2026_HOST_CITY_KEY = 'atlanta';
export const TOUR_CHAMPIONSHIP_2026_VENUE = 'East Lake Golf Club';
/**
 * The instants are in UTC, and Atlanta is four hours behind in August: play starts at 10:00 local
 * time, and ENDS_AT is midnight after the final round.
 */
export const TOUR_CHAMPIONSHIP_2026_STARTS_AT = '2026-08-27T14:00:00.000Z';
export const TOUR_CHAMPIONSHIP_2026_EVENT_ENDS_AT = '2026-08-30T23:30:00.000Z';
export const TOUR_CHAMPIONSHIP_2026_ENDS_AT = '2026-08-31T04:00:00.000Z';

const ROUNDS = [
  { date: '2026-08-27', titleKey: 'tourChampionship.hub.rounds.round1', label: 'Round 1' },
  { date: '2026-08-28', titleKey: 'tourChampionship.hub.rounds.round2', label: 'Round 2' },
  { date: '2026-08-29', titleKey: 'tourChampionship.hub.rounds.round3', label: 'Round 3' },
  { date: '2026-08-30', titleKey: 'tourChampionship.hub.rounds.round4', label: 'Final round' },
] as const;

/**
 * Ids and round numbers come from the position in ROUNDS, so its entries must stay in playing
 * order. Index 0 gives tour2026-round-1.
 */
export const TOUR_CHAMPIONSHIP_2026_ROUNDS: readonly MajorEventFixture[] = ROUNDS.map((round, index) => ({
  ...round,
  id: `tour2026-round-${index + 1}`,
  roundNumber: index + 1,
  status: 'scheduled',
  kind: 'session',
  hostCityKey: TOUR_CHAMPIONSHIP_2026_HOST_CITY_KEY,
  venueName: TOUR_CHAMPIONSHIP_2026_VENUE,
}));

export const getTourChampionshipRoundById = fixtureLookup(TOUR_CHAMPIONSHIP_2026_ROUNDS);

/**
 * Changing the spelling of a name changes that player's id. "Ludvig Åberg" gives
 * tour2026-player-ludvig-berg, because the space and the accented letter form one run and become a
 * single dash.
 */
const FIELD_NAMES = [
  'Scottie Scheffler',
  'Rory McIlroy',
  'Tommy Fleetwood',
  'Xander Schauffele',
  'Ludvig Åberg',
  'Collin Morikawa',
  'Justin Thomas',
  'Viktor Hovland',
  'Russell Henley',
  'Cameron Young',
  'Hideki Matsuyama',
  'Patrick Cantlay',
  'Sam Burns',
  'Robert MacIntyre',
  'Justin Rose',
];

// Members' favourites store these ids, so keep replacing an accented letter with a dash.
export const TOUR_CHAMPIONSHIP_2026_FIELD: readonly MajorEventPlayer[] = FIELD_NAMES.map((name) => ({
  id: `tour2026-player-${name.toLowerCase().replace(/[^a-z0-9]+/g, '-')}`,
  name,
  listingKind: 'entry_list',
}));
