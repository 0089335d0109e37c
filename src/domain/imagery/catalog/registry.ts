/*
 * Declares which events, places, teams and cities each fallback picture suits. `SHELVES` groups
 * pictures with the same suitability, and the other tables are flattened from it on import:
 * metadata for scoring, a list of ids with sources, and a map from key to picture. A picker works
 * on the metadata alone and returns a key, which `resolveFallbackImageSourceByKey` turns into a
 * source. Ids must be unique across the shelves for these tables to agree.
 */
import { getWorldCupMatchById } from '@/domain/worldCup/tournament/matches';

import type { ImageSource } from '../imageSource';
import { teamCodesOfLabels } from '../matchday/matchTeams';
import type { FallbackMediaEntry } from './catalogEntry';
import { cityImages, twinCitiesImages } from './cityCatalog';
import { fallbackMedia as media, pulseFallbackImages, venueFallbackImages as venues } from './fallbackMedia';
import { LOCAL_FAMILIES } from './localFamilies';
import {
  matchCardEntry,
  MATCHDAY_MATCH_CARD_IDS,
  MATCHDAY_TEAM_CARD_CODES,
  teamCardEntry,
} from './matchdayCatalog';
import { currentSourceOf } from './remoteOverrides';
import {
  daylifeImages,
  miscFallbackImages as misc,
  musicImages,
  nightlifeImages,
  sportsImages,
} from './sceneImages';

export type FallbackScene =
  | 'sports'
  | 'fan_zone'
  | 'crowd'
  | 'nightlife'
  | 'music'
  | 'daylife'
  | 'rooftop'
  | 'food';

/**
 * An empty list makes no claim and doesn't exclude the picture; it just earns no points. Words are
 * lower-case tokens with underscores and team codes are upper-case, because they are compared with
 * a normalized context.
 */
interface Suitability {
  teams: string[];
  countries: string[];
  cities: string[];
  eventTypes: string[];
  venueTypes: string[];
  scenes: FallbackScene[];
}

export interface FallbackRegistryMeta extends Suitability {
  /** Events store this key, so its meaning must never change. */
  key: string;
  registryId: string;
  sport: string | null;
  /**
   * Follows from `teams` unless it is declared.
   */
  teamBranded: boolean;
}

export interface FallbackRegistryEntry {
  registryId: string;
  src: ImageSource;
}

type Shelf = [pictures: FallbackMediaEntry[], suits: Partial<Suitability>];

/**
 * `eventTypes` also includes the venue types, because a picture for a place is looked up with the place's type as its
 * category.
 */
function suits(
  scenes: FallbackScene[],
  eventTypes: string[],
  venueTypes: string[] = [],
): Partial<Suitability> {
  // For the sports bar shelf, this gives the scenes `sports` and `crowd` and the event types
  // `watch_party`, `sports` and `sports_bar`. A bar looked up with the category `sports_bar`
  // therefore matches on its type.
  return { scenes: [...scenes, 'crowd'], eventTypes: [...eventTypes, ...venueTypes], venueTypes };
}

const WATCH_PARTY = ['watch_party', 'sports'];
const MATCHDAY = suits(['sports'], WATCH_PARTY);
const { argentina, colombia, england, spain, france, germany, pittsburghCityPncParkCrowd } = cityImages;
const COUNTRY_PICTURES = {
  AR: argentina,
  CO: colombia,
  'GB-ENG': england,
  ES: spain,
  FR: france,
  DE: germany,
};
/**
 * The ballpark has its own shelf with sports scenes and its city. Left in here, it would also land
 * on the Pittsburgh shelf and its id would occur twice.
 */
const LOCAL_PICTURES = Object.values({ ...cityImages, ...twinCitiesImages }).filter(
  (picture) => picture !== pittsburghCityPncParkCrowd,
);

/**
 * An unknown match gives no countries, so its card stays in the registry but earns no points for
 * teams.
 */
function matchCountries(matchId: string): string[] {
  const match = getWorldCupMatchById(matchId);
  return match ? teamCodesOfLabels(match) : [];
}

/**
 * The order of shelves doesn't affect a pick, because the pool is sorted by key. A team card lists
 * its code under both `teams` and `countries` and earns 12 + 8 = 20 for it, while a match card
 * earns 8 for each of its teams found in the event. Local pictures claim just their cities and
 * `crowd`, so they can win on the city but don't pose as a scene.
 */
const SHELVES: Shelf[] = [
  [[media.globalEventHero, misc.photo04, misc.photo09], suits([], ['community', 'festival'])],
  [
    [media.eventSportsWatchParty, media.eventSportsBarGameDay, venues.sportsPub, venues.bigScreen],
    suits(['sports'], WATCH_PARTY, ['sports_bar']),
  ],
  [
    [media.globalPulseCard, venues.fanZonePlaza, cityImages.fanZone, cityImages.fans],
    suits(['fan_zone', 'sports'], [], ['fan_zone', 'stadium']),
  ],
  [[media.eventLiveConcertCrowd], suits(['music'], ['music'], ['arena', 'concert_hall'])],
  [Object.values(musicImages), suits(['music'], ['music'], ['music_venue', 'theater'])],
  [Object.values(nightlifeImages), suits(['nightlife'], ['nightlife'])],
  [
    [media.pulseMusic, pulseFallbackImages.nightclubDjCrowd, pulseFallbackImages.liveClub],
    suits(['nightlife'], ['nightlife'], ['nightclub']),
  ],
  [
    [venues.speakeasyBar, venues.nebulaLounge],
    suits(['nightlife'], ['nightlife'], ['bar', 'pub', 'lounge', 'brewery']),
  ],
  [
    [venues.rooftopNight, media.eventNightlife, media.pulseNightlife],
    suits(['rooftop', 'nightlife'], [], ['rooftop']),
  ],
  [
    [media.eventFood, venues.restaurantLounge, misc.photo05],
    suits(['food'], ['food'], ['restaurant', 'cafe']),
  ],
  [Object.values(daylifeImages), suits(['daylife'], ['daylife', 'family', 'wellness'])],
  [[misc.photo07, misc.photo08], suits(['daylife'], ['fitness'], ['park', 'garden'])],
  [[misc.photo01, misc.photo03, misc.photo06], suits(['daylife'], [], ['market'])],
  [[misc.guidePhoto4], suits([], ['arts'], ['gallery', 'museum'])],
  [[pittsburghCityPncParkCrowd], { ...suits(['sports'], ['sports']), cities: ['pittsburgh'] }],

  ...Object.entries(COUNTRY_PICTURES).map(([code, picture]): Shelf => [
    [picture],
    { ...MATCHDAY, countries: [code] },
  ]),
  ...MATCHDAY_TEAM_CARD_CODES.map((code): Shelf => [
    [teamCardEntry(code)],
    { scenes: ['sports'], teams: [code], countries: [code] },
  ]),
  ...MATCHDAY_MATCH_CARD_IDS.map((matchId): Shelf => [
    [matchCardEntry(matchId)],
    { scenes: ['sports'], countries: matchCountries(matchId) },
  ]),
  ...LOCAL_FAMILIES.map(({ idPrefix, cities }): Shelf => [
    LOCAL_PICTURES.filter(({ id }) => id.startsWith(idPrefix)),
    { cities, scenes: ['crowd'] },
  ]),
];

/**
 * Fills in empty lists so that scoring can search them without checks. The key equals `registryId`
 * unless one is declared.
 */
export function meta(declared: Partial<FallbackRegistryMeta> & { registryId: string }): FallbackRegistryMeta {
  const {
    registryId,
    teams = [],
    countries = [],
    cities = [],
    eventTypes = [],
    venueTypes = [],
    scenes = [],
  } = declared;
  const { key = registryId, sport = null, teamBranded = teams.length > 0 } = declared;
  return { key, registryId, teams, countries, cities, eventTypes, venueTypes, scenes, sport, teamBranded };
}

/**
 * Pictures of one shelf share the same arrays, so changing a list through one entry would change
 * its neighbours.
 */
export const FALLBACK_IMAGE_REGISTRY_META: readonly FallbackRegistryMeta[] = SHELVES.flatMap(
  ([pictures, declared]) => pictures.map(({ id }) => meta({ ...declared, registryId: id })),
);

/**
 * Stands in when a pool is empty. Its picture is also on the first shelf, so the key can be
 * resolved like any other.
 */
export const DEFAULT_FALLBACK_META = meta({ registryId: media.globalEventHero.id });

/**
 * The sports pictures are listed here but have no metadata, so `fallbackPick` can't choose them;
 * they are meant for lookup by id.
 */
export const FALLBACK_IMAGE_REGISTRY: readonly FallbackRegistryEntry[] = [
  ...SHELVES.flatMap(([pictures]) => pictures),
  ...Object.values(sportsImages),
].map(({ id, src }) => ({ registryId: id, src }));

/**
 * A shelf can't declare a key of its own, so the keys in the metadata equal these ids and a picked
 * key is found here.
 */
const PICTURES_BY_KEY = new Map(SHELVES.flatMap(([pictures]) => pictures.map((entry) => [entry.id, entry])));

/**
 * A null or unknown key gives undefined, which leaves the choice of a substitute to the caller.
 * The source is asked for on each call, not stored, so an override that arrives after import can
 * take effect.
 */
export function resolveFallbackImageSourceByKey(key: string | null | undefined): ImageSource | undefined {
  const picture = PICTURES_BY_KEY.get(key ?? '');
  return picture && currentSourceOf(picture);
}
