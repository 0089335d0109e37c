/*
 * Lists the official fan zones and the curated venues of the host cities. Compact rows become full
 * records when the module loads: the rows hold what differs, and the mapping adds the ids, the
 * city names and the values that a whole list shares. The dates of a fan zone are the exception,
 * as their label is made anew each time it is read. Both lists can be looked up by city key.
 */
import { formatTravelDateRangeLabel } from '@/domain/travel/travelLabels';

import { worldCupHostCityName, type WorldCupHostCityKey } from './hostCities';

export interface WorldCupFanZone {
  id: string;
  cityKey: string;
  cityName: string;
  venueName: string;
  area: string;
  /** In the current language. */
  readonly officialEventDates: string;
  /** "YYYY-MM-DD", in its city. */
  lastDay: string;
  sourceName: string;
  sourcePolicyLevel: number;
}

export interface WorldCupCuratedVenue {
  id: string;
  cityKey: string;
  cityName: string;
  venueName: string;
  venueType: string;
  addressDisplay: string;
  sourceUrl: string;
  sourcePolicyLevel: number;
  sourceConfidence: number;
}

/**
 * The first and last day for fan zones that are open throughout. `as const` makes this a pair of
 * strings, as the rows require, and not an array of any length.
 */
const WHOLE_TOURNAMENT = ['2026-06-11', '2026-07-19'] as const;

// Areas are also aliases of their city, so no two host cities may share an area's name.
const FAN_ZONE_ROWS: [
  cityKey: WorldCupHostCityKey,
  slug: string,
  venueName: string,
  area: string,
  days: readonly [from: string, to: string],
][] = [
  [
    'nyc-new-jersey',
    'rockefeller-center',
    'Rockefeller Center',
    'Midtown Manhattan',
    ['2026-07-04', '2026-07-19'],
  ],
  ['miami', 'bayfront-park', 'Bayfront Park', 'Biscayne Boulevard', ['2026-06-13', '2026-07-05']],
  ['mexico-city', 'zocalo', 'Zócalo', 'Centro Histórico', WHOLE_TOURNAMENT],
  ['toronto', 'fort-york', 'Fort York', 'The Bentway', WHOLE_TOURNAMENT],
  ['atlanta', 'centennial-park', 'Centennial Olympic Park', 'Luckie Marietta District', WHOLE_TOURNAMENT],
  ['bay-area', 'san-pedro-square', 'San Pedro Square', 'San Jose', WHOLE_TOURNAMENT],
  ['boston', 'city-hall-plaza', 'Boston City Hall Plaza', 'Government Center', ['2026-06-12', '2026-06-27']],
  ['dallas', 'fair-park', 'Fair Park', 'South Dallas', WHOLE_TOURNAMENT],
  ['guadalajara', 'plaza-liberacion', 'Plaza Liberación', 'Centro de Guadalajara', WHOLE_TOURNAMENT],
  ['houston', 'eado', 'EaDo Fan Grounds', 'East Downtown Houston', WHOLE_TOURNAMENT],
  ['kansas-city', 'wwi-museum', 'National WWI Museum and Memorial', 'Union Hill', WHOLE_TOURNAMENT],
  ['los-angeles', 'coliseum', 'Memorial Coliseum', 'Exposition Park', ['2026-06-11', '2026-06-14']],
  ['monterrey', 'fundidora', 'Parque Fundidora', 'Colonia Obrera', WHOLE_TOURNAMENT],
  ['philadelphia', 'lemon-hill', 'Lemon Hill', 'East Fairmount Park', WHOLE_TOURNAMENT],
  ['seattle', 'seattle-center', 'Seattle Center', 'Lower Queen Anne', WHOLE_TOURNAMENT],
  ['vancouver', 'hastings-park', 'Hastings Park', 'Hastings-Sunrise', WHOLE_TOURNAMENT],
];

/**
 * The id combines city and slug, as in "fan-zone:miami:bayfront-park", so a slug needs to be
 * unique only within its city. Changing either one changes the id.
 */
export const worldCupOfficialFanZones2026: readonly WorldCupFanZone[] = FAN_ZONE_ROWS.map(
  ([cityKey, slug, venueName, area, days]) => ({
    id: `fan-zone:${cityKey}:${slug}`,
    cityKey,
    cityName: worldCupHostCityName(cityKey),
    venueName,
    area,
    // A getter, because the language can change after the module has loaded. Copying a zone with a
    // spread would turn the label into a fixed string in the language of that moment.
    get officialEventDates() {
      return formatTravelDateRangeLabel(...days);
    },
    lastDay: days[1],
    sourceName: 'Host city committee',
    sourcePolicyLevel: 4,
  }),
);

const CURATED_VENUE_ROWS: [slug: string, name: string, type: string, address: string, site: string][] = [
  [
    'harbor-nyc',
    'Harbor NYC',
    'nightlife',
    '621 West 46th Street, New York, NY 10036',
    'harbornewyorkcity.com',
  ],
  ['musica-nyc', 'Musica NYC', 'nightclub', '637 West 50th Street, New York, NY 10019', 'musicaclubnyc.com'],
  ['nebula', 'Nebula', 'nightclub', '135 W 41st St, New York, NY 10036', 'nebulanewyork.com'],
  ['pappas-ny', 'Pappas NY', 'restaurant', '105 MacDougal St, New York, NY 10012', 'pappasnewyork.com'],
  ['petite-disco', 'Petite Disco', 'nightclub', '161 West 23rd St, New York, NY 10011', 'petitedisco.com'],
  ['phd-rooftop', 'PHD Rooftop', 'rooftop', '355 West 16th St, New York, NY 10011', 'phdlounge.com'],
  ['sei-less', 'Sei Less', 'restaurant_lounge', '156 W 38th St, New York, NY 10018', 'seiless.com'],
  [
    'stafford-room',
    'Stafford Room',
    'private_event_room',
    '621 West 46th Street, New York, NY 10036',
    'harbornewyorkcity.com',
  ],
  ['tucci-nyc', 'Tucci NYC', 'restaurant', '643 Broadway, New York, NY 10012', 'tuccinyc.com'],
  [
    'whisper-room',
    'Whisper Room',
    'private_event_room',
    '637 West 50th Street, New York, NY 10019',
    'musicaclubnyc.com',
  ],
];

/**
 * Applies to the whole list above, whose rows have no city column. A venue in another city would
 * need one.
 */
const CURATED_CITY_KEY = 'nyc-new-jersey';

/**
 * The slug "nebula" gives the id "curated:nyc-new-jersey:nebula-world-cup-2026". The policy level
 * and the confidence are the same for the whole list.
 */
export const worldCupCuratedVenues2026: readonly WorldCupCuratedVenue[] = CURATED_VENUE_ROWS.map(
  ([slug, venueName, venueType, addressDisplay, site]) => ({
    id: `curated:${CURATED_CITY_KEY}:${slug}-world-cup-2026`,
    cityKey: CURATED_CITY_KEY,
    cityName: worldCupHostCityName(CURATED_CITY_KEY),
    venueName,
    venueType,
    addressDisplay,
    sourceUrl: `https://${site}`,
    sourcePolicyLevel: 3,
    sourceConfidence: 0.9,
  }),
);

/**
 * The key must match exactly, including its case; an unknown city gives an empty list. The zones
 * are the shared objects, so their date labels still follow the language.
 */
export function getWorldCupOfficialFanZonesByCity(cityKey: string): WorldCupFanZone[] {
  return worldCupOfficialFanZones2026.filter((zone) => zone.cityKey === cityKey);
}

/**
 * Empty for every city except the one that the curated list covers.
 */
export function getWorldCupCuratedVenuesByCity(cityKey: string): WorldCupCuratedVenue[] {
  return worldCupCuratedVenues2026.filter((venue) => venue.cityKey === cityKey);
}
