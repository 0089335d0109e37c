import { resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { resolveCityDisplayName } from '@/domain/geography/cityDisplayNames';
import {
  type MarketArea,
  removeMarketAreaNames,
  resolveMarketArea,
} from '@/domain/geography/markets/marketAreas';
import { MARKET_AREAS, MARKET_CITIES } from '@/domain/geography/markets/marketTables';

import { isMisspelt, normalizeSearchText } from '../searchText';
import { TIMES, WATCHING, WHEREABOUTS } from './questionWords';
import { wordingPattern } from './readQuestion';

export interface NamedPlace {
  explicitCityKey: string;
  explicitCityName: string;
  areaKey?: string;
  areaLevel?: 'neighborhood' | 'city';
  neighborhoodKey?: string;
  cityKey?: string;
  metroKey?: string;
  countryCode?: string;
  fallbackStrategy?: 'exact_area';
}

/** "En la mañana" means in the morning, and not in L.A. tomorrow. */
const EXPLICIT_CITY = /(?:^|\s)(?:in|near|around|at|en|em|a|dans)\s+(?!la manana)(.+)/;
const AFTER_CITY = new RegExp(
  `\\s(?:${wordingPattern(...Object.values(TIMES), WHEREABOUTS.near_me, WATCHING).source}).*`,
);

const MIN_MISSPELT_LENGTH = 6;
const PLACE_NAMES = [...MARKET_AREAS, ...MARKET_CITIES]
  .map(({ displayName }) => normalizeSearchText(displayName))
  .filter(({ length }) => length >= MIN_MISSPELT_LENGTH);
/** Not misspelt, but names of other places, or ordinary words. "Queen" is a street in Toronto. */
const REAL_NAMES = [
  'ballad',
  'bolton',
  'darlington',
  'englewood',
  'lynwood',
  'monterey',
  'polaco',
  'pueblo',
  'queen',
  'rosario',
  'sao jose',
  'sidney',
  'tustin',
];
const IN = /\b(?:in|near|around|en|em|n[oa]|dans) (?:(?:the|el|l[ae]s?) )?/g;

/** Corrects a misspelt place after a word such as "in": "jazz in harlm" becomes "jazz in harlem". */
function correctPlace(text: string): string {
  for (const { index, 0: lead } of text.matchAll(IN)) {
    const words = text.slice(index + lead.length).split(' ');
    for (const name of PLACE_NAMES) {
      const typed = words.slice(0, name.split(' ').length).join(' ');
      if (isMisspelt(name, typed) && !REAL_NAMES.includes(typed)) return text.replace(typed, name);
    }
  }
  return text;
}

function describeArea(area: MarketArea): NamedPlace {
  const { areaKey, cityKey, metroKey, countryCode, fullDisplayName } = area;
  const level =
    areaKey === cityKey
      ? ({ areaLevel: 'city' } as const)
      : ({ areaLevel: 'neighborhood', neighborhoodKey: areaKey } as const);
  return {
    explicitCityKey: cityKey,
    explicitCityName: fullDisplayName,
    areaKey,
    cityKey,
    metroKey,
    countryCode,
    ...level,
    fallbackStrategy: 'exact_area',
  };
}

export function placeOfCity(cityKey: string, name?: string): NamedPlace {
  return {
    explicitCityKey: cityKey,
    explicitCityName: resolveCityDisplayName({ cityKey, fallbackName: name }),
  };
}

/** `others` is the rest of the query. */
export function readNamedPlace(query: string): { place: NamedPlace | null; others: string } {
  const typed = normalizeSearchText(query);
  const named = resolveMarketArea(query, { searchQuery: true });
  const text = named ? typed : correctPlace(typed);
  const area = named ?? (text === typed ? null : resolveMarketArea(text, { searchQuery: true }));
  if (area)
    return { place: describeArea(area), others: normalizeSearchText(removeMarketAreaNames(text, area)) };

  const phrase = EXPLICIT_CITY.exec(text)?.[1] ?? '';
  for (const name of [phrase, phrase.replace(AFTER_CITY, '')]) {
    const key = resolveBackendCityKeyFromName(name);
    if (key)
      return {
        place: placeOfCity(key, name),
        others: normalizeSearchText(
          text.replace(new RegExp(`(?:\\b(?:in|near|around|at|en|em|a|dans) )?\\b${name}\\b`), ' '),
        ),
      };
  }
  return { place: null, others: text };
}
