import { createDice } from '@dev/artwork/canvas';

import { foldWords } from '@/core/text/fold';
import { isKeyOf, isOneOf } from '@/core/values/read';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { getSupportedCity } from '@/domain/geography/supportedCities';

import { sampleId } from '../runner/sampleIds';
import { ARTIST_NAMES, ORGANIZER_NAMES } from './cast';
import { type District, SAMPLE_CITIES, type SampleCity } from './cities';
import { BEACH_FORMAT, EVENT_FORMATS, type EventFormat } from './eventFormats';
import { VENUE_KINDS, VENUE_NAMES, type VenueKindKey } from './venueKinds';

export interface SamplePlace {
  /** Also that of its entity. */
  id: string;
  name: string;
  kind: VenueKindKey;
  city: SupportedCity;
  district: District;
  address: string;
  lat: number;
  lng: number;
}

export interface SampleEvent {
  id: string;
  /** Its position in its city's programme, which decides its day. */
  index: number;
  title: string;
  description: string;
  format: EventFormat;
  place: SamplePlace;
  organizer: string;
  artist?: string;
}

const BIG_CITY_EVENT_COUNT = 100;
const KINDS = Object.keys(VENUE_KINDS).filter((key) => isKeyOf(VENUE_KINDS, key));

export const toKey = (name: string) => foldWords(name, '-');
export const organizerId = (name: string) => sampleId(`organizer:${name}`);
/** An organizer's entity has the organizer's id. */
export const entityId = (name: string) =>
  isOneOf(name, ORGANIZER_NAMES) ? organizerId(name) : sampleId(`entity:${name}`);

/** Counts round and round a list. */
export function cycle<T>(items: readonly T[], index: number): T {
  const item = items[index % items.length];
  if (item === undefined) throw new Error('There is nothing to choose from.');
  return item;
}

export function registeredCity(key: string): SupportedCity {
  const city = getSupportedCity(key);
  if (!city) throw new Error(`"${key}" is not in the city registry.`);
  return city;
}

function inventPlaces({ key, eventCount, districts, streets }: SampleCity, cityIndex: number): SamplePlace[] {
  const count = KINDS.length * (eventCount > BIG_CITY_EVENT_COUNT ? 4 : 1);
  return Array.from({ length: count }, (_, index) => {
    const dice = createDice(`${key}:${index}`);
    const kind = cycle(KINDS, index);
    const district = cycle(districts, index);
    return {
      id: sampleId(`place:${key}:${index}`),
      name: `${cycle(VENUE_NAMES, index + cityIndex * 7)} ${dice.pick(VENUE_KINDS[kind].suffixes)}`,
      kind,
      city: registeredCity(key),
      district,
      address: `${dice.count(12, 890)} ${dice.pick(streets)}`,
      lat: Number((district[1] + dice.between(-0.004, 0.004)).toFixed(5)),
      lng: Number((district[2] + dice.between(-0.004, 0.004)).toFixed(5)),
    };
  });
}

function inventEvents({ key, eventCount, hasBeach }: SampleCity, cityIndex: number): SampleEvent[] {
  const formats = hasBeach ? [...EVENT_FORMATS, BEACH_FORMAT] : EVENT_FORMATS;
  return Array.from({ length: eventCount }, (_, index) => {
    const round = Math.floor(index / formats.length);
    const format = cycle(formats, index);
    const places = SAMPLE_PLACES.filter(({ city, kind }) => city.cityKey === key && kind === format.venue);
    // A title comes round again only after moving on to the next venue.
    const place = cycle(
      places,
      (index % formats.length) + (round % format.titles.length) + Math.floor(round / format.titles.length),
    );
    const artist = cycle(ARTIST_NAMES, (index % formats.length) * 3 + round + cityIndex * 5);
    const fill = (text: string) =>
      text.replaceAll('{artist}', artist).replaceAll('{district}', place.district[0]);
    return {
      id: sampleId(`event:${key}:${index}`),
      index,
      title: fill(cycle(format.titles, round + cityIndex)),
      description: fill(format.about),
      format,
      place,
      organizer: cycle(ORGANIZER_NAMES, (index % formats.length) + cityIndex),
      artist: format.about.includes('{artist}') ? artist : undefined,
    };
  });
}

export const SAMPLE_PLACES = SAMPLE_CITIES.flatMap(inventPlaces);

/** Every city's ordinary, public programme. */
export const SAMPLE_EVENTS = SAMPLE_CITIES.flatMap(inventEvents);

export function findPlace(cityKey: string, kind: VenueKindKey, nth = 0) {
  return cycle(
    SAMPLE_PLACES.filter((place) => place.city.cityKey === cityKey && place.kind === kind),
    nth,
  );
}

/** The columns that say where a place, or an event at it, lies. */
export function locationColumns({
  city,
  district: [name, , , boroughKey],
  lat,
  lng,
}: Pick<SamplePlace, 'city' | 'district' | 'lat' | 'lng'>) {
  return {
    city_key: city.cityKey,
    city_name: city.city,
    country_code: city.country,
    admin1_key: (boroughKey ? registeredCity(boroughKey) : city).region,
    borough_key: boroughKey ?? null,
    neighborhood: name,
    neighborhood_key: toKey(name.replace('’', '')),
    lat,
    lng,
  };
}

/** Those of an event that takes place there. */
export function placeColumns(place: SamplePlace) {
  return {
    ...locationColumns(place),
    watch_place_id: place.id,
    venue_name: place.name,
    venue_address: `${place.address}, ${place.district[0]}, ${place.city.city}`,
    timezone: place.city.timeZone,
    location_source: 'watch_place',
    location_confidence: 1,
  };
}
