import { Hono } from 'hono';

import { haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { foldWords, splitFoldedWords } from '@/core/text/fold';
import { clamp } from '@/core/values/numbers';
import { readNumeric } from '@/core/values/read';

import { GAZETTEER, type GazetteerPlace, TOWNS } from './gazetteer';

const DEFAULT_LIMIT = 5;
const MAX_LIMIT = 10;
const TOWN_REACH_KM = 60;

type Query = Record<string, string | undefined>;

function readPoint(lngText: string | undefined, latText: string | undefined): LatLng | undefined {
  const lng = readNumeric(lngText);
  const lat = readNumeric(latText);
  return lng === null || lat === null ? undefined : { lat, lng };
}

export function readProximity({ proximity }: Query): LatLng | undefined {
  const [lng, lat] = proximity?.split(',') ?? [];
  return readPoint(lng, lat);
}

export function sortByDistance(
  places: readonly GazetteerPlace[],
  point: LatLng | undefined,
): GazetteerPlace[] {
  return [...places].sort((a, b) =>
    point ? haversineDistanceKm(point, a) - haversineDistanceKm(point, b) : 0,
  );
}

function findTownsAround(point: LatLng): GazetteerPlace[] {
  return sortByDistance(
    TOWNS.filter((town) => haversineDistanceKm(point, town) <= TOWN_REACH_KM),
    point,
  );
}

/**
 * The first search word must be the start of a word in the name. The others may also match the town, region or country.
 */
export function matchesWords(place: GazetteerPlace, [first, ...others]: string[]): boolean {
  const nameWords = splitFoldedWords(place.name);
  const context = [place.town, place.regionName, place.regionCode, place.countryName, place.countryCode].join(
    ' ',
  );
  const allWords = [...nameWords, ...splitFoldedWords(context)];
  const begins = (typed: string, words: string[]) => words.some((word) => word.startsWith(typed));
  return first !== undefined && begins(first, nameWords) && others.every((typed) => begins(typed, allWords));
}

function findPlaces(text: string, proximity: LatLng | undefined): GazetteerPlace[] {
  const words = splitFoldedWords(text);
  const isExact = (place: GazetteerPlace) => Number(foldWords(place.name) === foldWords(text.split(',')[0]));
  const matches = GAZETTEER.filter((place) => matchesWords(place, words));
  return sortByDistance(matches, proximity).sort((a, b) => isExact(b) - isExact(a));
}

/** There is no street data, so an address is placed at the centre of its town or neighbourhood. */
export function findAddresses(text: string, proximity: LatLng | undefined): GazetteerPlace[] {
  const [street = '', townText] = text.split(',').map((part) => part.trim());
  if (!/^\d+\S*\s+\S/.test(street)) return [];

  const [place] = townText ? findPlaces(townText, proximity) : proximity ? findTownsAround(proximity) : [];
  if (!place) return [];
  return [
    {
      ...place,
      id: `${foldWords(street, '-')}-${place.id}`,
      type: 'address',
      name: street,
      town: place.town ?? place.name,
    },
  ];
}

/** One example for each form of a postcode, because the gazetteer has none. Other countries have five digits. */
const POSTCODES: Record<string, string> = {
  AU: '2000',
  CA: 'M5V 2T6',
  GB: 'SW1A 2AA',
  JP: '100-0001',
  NL: '1012 AB',
  PT: '1100-053',
};

/** The countries that write the postcode behind the region. */
const POSTCODE_LAST = ['AU', 'CA', 'US'];

/** Like the provider, this adds a postcode only to addresses and venues. */
function listAddressParts({ type, town, regionName, countryCode, countryName }: GazetteerPlace) {
  if (type !== 'address' && type !== 'poi') return [town, regionName, countryName];

  const postcode = POSTCODES[countryCode] ?? '10001';
  if (countryCode === 'GB') return [town, postcode, countryName];
  return POSTCODE_LAST.includes(countryCode)
    ? [town, [regionName, postcode].filter(Boolean).join(' '), countryName]
    : [`${postcode} ${town}`, regionName, countryName];
}

function toFeature(place: GazetteerPlace) {
  const id = `${place.type}.${place.id}`;
  const placeFormatted = listAddressParts(place).filter(Boolean).join(', ');
  return {
    type: 'Feature',
    id,
    geometry: { type: 'Point', coordinates: [place.lng, place.lat] },
    properties: {
      mapbox_id: id,
      feature_type: place.type,
      name: place.name,
      place_formatted: placeFormatted,
      full_address: `${place.street ?? place.name}, ${placeFormatted}`,
      context: {
        place: { name: place.town ?? place.name },
        region: place.regionCode && { name: place.regionName, region_code: place.regionCode },
        country: { name: place.countryName, country_code: place.countryCode },
      },
    },
  };
}

export function toFeatureCollection(places: readonly GazetteerPlace[], query: Query) {
  const types = query.types?.split(',');
  const limit = clamp(readNumeric(query.limit) ?? DEFAULT_LIMIT, 1, MAX_LIMIT);
  const wanted = places.filter((place) => !types || types.includes(place.type));
  return { type: 'FeatureCollection', features: wanted.slice(0, limit).map(toFeature) };
}

export const geocoder = new Hono()
  .get('/forward', (context) => {
    const query: Query = context.req.query();
    if (!query.q?.trim()) return context.json({ message: 'The query "q" is required' }, 422);

    const proximity = readProximity(query);
    return context.json(
      toFeatureCollection([...findAddresses(query.q, proximity), ...findPlaces(query.q, proximity)], query),
    );
  })
  .get('/reverse', (context) => {
    const query: Query = context.req.query();
    const point = readPoint(query.longitude, query.latitude);
    if (!point) return context.json({ message: '"longitude" and "latitude" must be numbers' }, 422);

    return context.json(toFeatureCollection(findTownsAround(point).slice(0, 1), query));
  });
