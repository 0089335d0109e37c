/*
 * Reduces the different spellings of a city key to one canonical key and turns that key into a
 * name to show. The label lookup runs its input through the alias lookup first, so its own table
 * needs entries for canonical keys only.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { capitalizeWords } from '@/core/text/words';
import { isKeyOf } from '@/core/values/read';

/**
 * The lookup runs once per key, so a value here must not be an alias itself.
 */
const CITY_KEY_ALIASES = {
  nyc_jersey: 'nyc-new-jersey',
  'nyc-jersey': 'nyc-new-jersey',
  'nyc-metro': 'nyc-new-jersey',
  staten_island: 'staten-island',
  'jersey-city': 'jersey-city-nj-us',
  hoboken: 'hoboken-nj-us',
  newark: 'newark-nj-us',
  'union-city': 'union-city-nj-us',
  'pittsburgh-metro': 'pittsburgh',
  'denver-co-us': 'denver',
  'orlando-fl-us': 'orlando',
  'tampa-bay-fl-us': 'tampa-bay',
  'las-vegas-nv-us': 'las-vegas',
  'salt-lake-city-ut-us': 'salt-lake-city',
  'columbus-oh-us': 'columbus',
  'detroit-mi-us': 'detroit',
  'charlotte-nc-us': 'charlotte',
  'new-orleans-la-us': 'new-orleans',
  'minneapolis-st-paul': 'minneapolis',
  'twin-cities-metro': 'minneapolis',
  'minneapolis-mn-us': 'minneapolis',
  'san-francisco-ca-us': 'san-francisco',
  'los-angeles-ca-us': 'los-angeles',
  'san-diego-ca-us': 'san-diego',
};

/** The cities whose name can't be built from the words of their key. */
const CITY_LABELS = {
  'nyc-new-jersey': 'NYC / NJ Metro',
  'jersey-city-nj-us': 'Jersey City',
  'hoboken-nj-us': 'Hoboken',
  'newark-nj-us': 'Newark',
  'union-city-nj-us': 'Union City',
};

/**
 * `NYC-Metro` is lower-cased and becomes `nyc-new-jersey`. A key without an alias comes back
 * normalized, and an empty one becomes null.
 */
export function canonicalCuratedRoundupCityKey(cityKey: string | null | undefined): string | null {
  const key = trimToLowerCase(cityKey);
  return (isKeyOf(CITY_KEY_ALIASES, key) ? CITY_KEY_ALIASES[key] : key) || null;
}

/**
 * `denver-co-us` is first reduced to `denver`, so the state and country don't end up in the name.
 */
export function curatedRoundupCityLabel(cityKey: string | null | undefined): string | null {
  const key = canonicalCuratedRoundupCityKey(cityKey);
  if (!key) return null;
  return isKeyOf(CITY_LABELS, key) ? CITY_LABELS[key] : capitalizeWords(key, '-');
}
