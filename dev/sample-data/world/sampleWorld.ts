/*
 * Builds the sample places and events once, while the module loads, and turns places into database
 * columns. inventPlaces runs over SAMPLE_CITIES first; inventEvents then looks for venues in the
 * finished SAMPLE_PLACES, so the two constants must keep their order. A city's position in the
 * list is an offset for venue names, texts, organizers and artists. Moving a city therefore
 * changes its content, while the ids are made from the city key and an index.
 */
import { createDice } from '@dev/artwork/canvas';
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import { foldWords } from '@/core/text/fold';
import { isKeyOf, isOneOf } from '@/core/values/read';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { getSupportedCity } from '@/domain/geography/supportedCities';

import { sampleId } from '../runner/sampleIds';
import { type ArtistName, ORGANIZER_NAMES, type OrganizerName, SAMPLE_MEMBERS } from './cast';
import { type District, SAMPLE_CITIES, type SampleCity } from './cities';
import { listEventFormats } from './eventFormats';
import { daysUntil, type ProgrammeEvent } from './eventTimes';
import type { EventText } from './programme/eventFormat';
import { VENUE_KINDS, VENUE_NAMES, type VenueKindKey } from './venueKinds';

export interface SamplePlace {
  /** Also the id of the place's public entity. */
  id: string;
  name: string;
  kind: VenueKindKey;
  city: SupportedCity;
  district: District;
  address: string;
  lat: number;
  lng: number;
}

export interface SampleEvent extends EventText, ProgrammeEvent {
  id: string;
  /** The title before its placeholders are replaced. Repeated events have the same series. */
  series: string;
  theme: ArtworkTheme;
  place: SamplePlace;
  organizer: OrganizerName;
  /**
   * Unset when the format lists no artists or the city has no sample members, even if the title
   * names a local act.
   */
  artist?: ArtistName;
}

/**
 * A city needs more events than this to get four places of each kind; with exactly 100 it gets one
 * of each.
 */
const BIG_CITY_EVENT_COUNT = 100;
const KINDS = Object.keys(VENUE_KINDS).filter((key) => isKeyOf(VENUE_KINDS, key));

export const toKey = (name: string) => foldWords(name, '-');
export const organizerId = (name: string) => sampleId(`organizer:${name}`);
/**
 * Organizers keep their own id prefix, so an organizer has the same id here as in organizerId.
 */
export const entityId = (name: string) =>
  isOneOf(name, ORGANIZER_NAMES) ? organizerId(name) : sampleId(`entity:${name}`);

/**
 * Wraps around: with three items, index 4 gives the second one. An empty list ends in the error,
 * because the remainder is NaN.
 */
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
    // Each place has its own dice, seeded with a text such as "miami:3", instead of sharing one
    // set across the city.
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

function fillIn(text: EventText, words: Record<string, string | undefined>): EventText {
  // The JSON round trip leaves the format's shared text unchanged, and its reviver reaches nested
  // strings such as the talk lines. An unknown placeholder stays as written. The article step has
  // to come second, because it needs to see the district's real name.
  return JSON.parse(JSON.stringify(text), (_, value) =>
    typeof value === 'string'
      ? value
          .replace(/\{(\w+)\}/g, (blank, name: string) => words[name] ?? blank)
          // The names of some districts need an article.
          .replace(/\b(in|of|from) (?=(?:[A-Z]\w+ )+(?:Side|Village|District|Ward)\b)/g, '$1 the ')
      : value,
  );
}

/**
 * Holds "artist:day" for all cities and formats together, so cities early in the list get the
 * first choice. It must be declared above SAMPLE_EVENTS, which fills it during loading.
 */
const bookings = new Set<string>();

/**
 * Tries the list from the given turn onwards: with three artists and a turn of 2, the order is 2,
 * 0, 1. When all of them are booked that day, the one whose turn it is plays twice.
 */
function bookArtist(artists: readonly ArtistName[], first: number, day: number): ArtistName {
  const inTurn = artists.map((_, index) => cycle(artists, first + index));
  const artist = inTurn.find((name) => !bookings.has(`${name}:${day}`)) ?? cycle(artists, first);
  bookings.add(`${artist}:${day}`);
  return artist;
}

function inventEvents({ key, eventCount, hasBeach }: SampleCity, cityIndex: number): SampleEvent[] {
  const formats = listEventFormats(hasBeach);
  const hasMembers = SAMPLE_MEMBERS.some(({ cityKey }) => cityKey === key);
  return Array.from({ length: eventCount }, (_, index) => {
    // A round is one pass through the formats. With 20 formats, index 45 falls in round 2 and uses
    // the format at position 5.
    const round = Math.floor(index / formats.length);
    const format = cycle(formats, index);
    const { texts, artists, localAct, organizers } = format;
    // With four texts, the format at position 3 gets place 3 + 1 + 0 = 4 in round 1. The same
    // title returns in round 5 with 3 + 1 + 1 = 5. Among four places these are the first and the
    // second. If the city has no place of this kind, cycle throws.
    const places = SAMPLE_PLACES.filter(({ city, kind }) => city.cityKey === key && kind === format.venue);
    // Each time a title is repeated, the event takes place at the next venue.
    const place = cycle(
      places,
      (index % formats.length) + (round % texts.length) + Math.floor(round / texts.length),
    );
    const artist =
      artists && hasMembers ? bookArtist(artists, round + cityIndex, daysUntil(index)) : undefined;
    const text = cycle(texts, round + cityIndex);
    // Order matters around the spread: a theme in the text would replace the format's, but nothing
    // in the text can replace the id and the fields after it.
    return {
      theme: format.theme,
      ...fillIn(text, {
        artist: artist ?? `${place.district[0]} ${localAct}`,
        district: place.district[0],
        venue: place.name,
      }),
      id: sampleId(`event:${key}:${index}`),
      index,
      series: text.title,
      format,
      place,
      organizer: cycle(organizers, round + cityIndex),
      artist,
    };
  });
}

export const SAMPLE_PLACES = SAMPLE_CITIES.flatMap(inventPlaces);

export const SAMPLE_EVENTS = SAMPLE_CITIES.flatMap(inventEvents);

/**
 * Counts from zero and wraps, so nth 4 among four places is the first again. Throws if the city
 * has no such place.
 */
export function findPlace(cityKey: string, kind: VenueKindKey, nth = 0) {
  return cycle(
    SAMPLE_PLACES.filter((place) => place.city.cityKey === cityKey && place.kind === kind),
    nth,
  );
}

export function locationColumns({
  city,
  district: [name, , , boroughKey],
  lat,
  lng,
}: Pick<SamplePlace, 'city' | 'district' | 'lat' | 'lng'>) {
  // A district with a borough key takes its region from that borough's registry entry, but the
  // city key and name stay those of the city. The curly apostrophe is dropped before toKey so that
  // it cannot split a word.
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
