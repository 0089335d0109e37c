import { getCurrentLanguage, hasTranslation, t } from '@i18n/i18n';
import type { AppLanguage } from '@i18n/languages';

import { foldText, splitFoldedWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';
import { isPresent } from '@/core/values/lists';

import { normalizeCityKey } from '../cityKeyText';
import { getMarketCountry } from './marketCountries';
import { MARKET_AREAS, MARKET_CITIES, type MarketAreaEntry } from './marketTables';
import { joinPlaceNames } from './placePatterns';

/** A neighbourhood, or a whole city when `areaKey` equals `cityKey`. */
export type MarketArea = {
  areaKey: string;
  cityKey: string;
  metroKey: string;
  countryCode: string;
  regionCode: string | null;
  /** True for a borough and for every area inside one. */
  isBorough: boolean;
  continentCode: string;
  displayName: string;
  parentDisplayName: string | null;
  fullDisplayName: string;
};

const LINKING_WORD_BEFORE = /\b(?:of|de|du|do|da|des)\s+$/;
const LOCATING_PHRASE_BEFORE =
  /\b(?:city of|to do|(?:pres|cerca|perto|ciudad|cidade|ville) d(?:e|el|es|u|[oa]s?))\s+$/;
const ON_BEFORE = /\b(?:on|near|off)\s+$/;
const STREET_AFTER = /^\s+st(?:reet)?\b(?! (?:art|food|patrick))/;
const LOCATING_WORDS = '(?:(?:cerca|pres|perto) d(?:e|el|es|u|[oa]s?)|in|near|around|at|en|em|n[oa]|a|dans)';
/** Without a word such as "in" before them, these names may mean a district or a team. */
const SHARED_NAMES = new Set(['roma', 'mexico', 'panama']);

const cityByKey = new Map(MARKET_CITIES.map((city) => [city.cityKey, city]));
const areaByKey = new Map(MARKET_AREAS.map((area) => [area.areaKey, area]));

function buildMatch(cityKey: string, area?: MarketAreaEntry): MarketArea | null {
  const city = cityByKey.get(cityKey);
  const country = getMarketCountry(city?.countryCode);
  if (!city || !country) return null;

  return {
    areaKey: area?.areaKey ?? cityKey,
    cityKey,
    metroKey: city.metroKey,
    countryCode: country.code,
    regionCode: city.regionCode ?? null,
    isBorough: city.isBorough,
    continentCode: country.continentCode,
    displayName: area?.displayName ?? city.displayName,
    parentDisplayName: area ? city.displayName : null,
    fullDisplayName: area ? `${area.displayName}, ${city.displayName}` : city.displayName,
  };
}

/**
 * In a search, "Museum of Brooklyn" is the name of a museum, while "cerca de Brooklyn" means a location. "Bars on Houston
 * Street" asks for bars in New York, and not in Houston.
 */
function namesLocation(text: string, pattern: RegExp): boolean {
  return [...text.matchAll(new RegExp(pattern, 'g'))].some(({ index, 0: name }) => {
    const before = text.slice(0, index);
    const isStreet = ON_BEFORE.test(before) && STREET_AFTER.test(text.slice(index + name.length));
    return !isStreet && (!LINKING_WORD_BEFORE.test(before) || LOCATING_PHRASE_BEFORE.test(before));
  });
}

/** The pattern doesn't match "Roma" in "Roma Sur", which is always a district, even after "en". */
function buildLocalPattern(name: string): RegExp {
  const lead = SHARED_NAMES.has(foldText(name)) ? `${LOCATING_WORDS}\\s+` : '';
  return new RegExp(`\\b${lead}${splitFoldedWords(name).join('[\\s.,-]+')}\\b(?!\\s+(?:norte|sur)\\b)`);
}

const localPatterns = new Map<AppLanguage, ReadonlyMap<string, RegExp>>();

/** Patterns for the cities' names in the member's language, such as "Tokio". */
function listLocalPatterns(): ReadonlyMap<string, RegExp> {
  const language = getCurrentLanguage();
  const known = localPatterns.get(language);
  if (known) return known;

  const patterns = new Map(
    MARKET_CITIES.flatMap(({ cityKey }) => {
      const key = `cities.${cityKey}`;
      return hasTranslation(key) ? [[cityKey, buildLocalPattern(t(key))] as const] : [];
    }),
  );
  // The first screens load before these translations, so don't cache an empty result.
  if (patterns.size > 0) localPatterns.set(language, patterns);
  return patterns;
}

/** The place that a text names. A neighbourhood takes priority over its city. */
export function resolveMarketArea(
  text: string | null | undefined,
  options: { searchQuery?: boolean } = {},
): MarketArea | null {
  const folded = joinPlaceNames(foldText(text));
  if (!folded) return null;

  const isNamed = ({ pattern }: { pattern: RegExp }) =>
    pattern.test(folded) && (!options.searchQuery || namesLocation(folded, pattern));
  const area = MARKET_AREAS.find(isNamed);
  const isNamedLocally = ({ cityKey }: { cityKey: string }) => {
    const pattern = options.searchQuery && listLocalPatterns().get(cityKey);
    return pattern ? isNamed({ pattern }) : false;
  };
  const cityKey =
    area?.cityKey ?? (MARKET_CITIES.find(isNamed) ?? MARKET_CITIES.find(isNamedLocally))?.cityKey;
  return cityKey ? buildMatch(cityKey, area) : null;
}

/** Returns the city if the whole text is one of the `SHARED_NAMES`, such as Rome for "Roma". */
export function resolveCityOfSharedName(name: string): MarketArea | null {
  return SHARED_NAMES.has(foldText(name)) ? resolveMarketArea(`in ${name}`, { searchQuery: true }) : null;
}

/**
 * Removes the area's names from the folded text, with words such as "in the" before them: "jazz in miami" becomes "jazz".
 * If "en la" stayed, "en la Condesa mañana" would mean "en la mañana", which is the morning and not tomorrow.
 */
export function removeMarketAreaNames(
  text: string,
  { areaKey, cityKey, metroKey }: Pick<MarketArea, 'areaKey' | 'cityKey' | 'metroKey'>,
): string {
  const places = [areaByKey.get(areaKey), cityByKey.get(cityKey), cityByKey.get(metroKey)];
  return [listLocalPatterns().get(cityKey), ...places.map((place) => place?.pattern)]
    .filter(isPresent)
    .reduce(
      (rest, pattern) =>
        rest.replace(
          new RegExp(`(?:\\b${LOCATING_WORDS}\\s+(?:(?:the|el|l[ae]s?)\\s+)?)?(?:${pattern.source})`, 'g'),
          ' ',
        ),
      text,
    );
}

export function resolveMarketAreaKeyFromText(text: string | null | undefined): string | null {
  return resolveMarketArea(text)?.areaKey ?? null;
}

export function getMarketAreaByKey(key: MaybeText): MarketArea | null {
  const normalized = normalizeCityKey(key);
  const area = areaByKey.get(normalized);
  return buildMatch(area?.cityKey ?? normalized, area);
}

export function getMarketCityDisplayName(cityKey: MaybeText): string | undefined {
  return cityByKey.get(normalizeCityKey(cityKey))?.displayName;
}

export function getMapAreaDisplayName(key: MaybeText): string | undefined {
  return getMarketAreaByKey(key)?.displayName ?? getMarketCityDisplayName(key);
}

export function getMarketAreaChildren(cityKey: MaybeText): MarketArea[] {
  const key = normalizeCityKey(cityKey);
  return [
    ...MARKET_CITIES.filter((city) => city.parentCityKey === key).map((city) => buildMatch(city.cityKey)),
    ...MARKET_AREAS.filter((area) => area.cityKey === key).map((area) => buildMatch(key, area)),
  ].filter(isPresent);
}

export function getMarketAreaChildrenForRegion(
  cityKey: MaybeText,
  regionCode: string | null | undefined,
): MarketArea[] {
  const code = regionCode?.trim().toUpperCase();
  return getMarketAreaChildren(cityKey).filter((child) => child.regionCode === code);
}
