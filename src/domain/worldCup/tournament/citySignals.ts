/*
 * Links free text to host cities in two ways: one function finds the city that a text names, the
 * other scores from 0 to 12 how well a text fits a given city. Both build on the same signals,
 * which are a city's normalised names, region and venues. The aliases for the search are worked
 * out once, when the module loads.
 */
import { containsWholePhrase } from '@/core/text/words';
import { unique } from '@/core/values/lists';

import { getWorldCupHostCity, worldCupHostCities2026 } from './hostCities';
import { normalizeWorldCupText } from './matchingForm';
import { getWorldCupCuratedVenuesByCity, getWorldCupOfficialFanZonesByCity } from './venues';

const MIN_SIGNAL_LENGTH = 3;
const STRONG_SIGNAL_LENGTH = 10;
const SAME_CITY_SCORE = 4;
const MAX_CITY_RELEVANCE = 12;

export function getWorldCupCitySignals(cityKey: string): string[] {
  const city = getWorldCupHostCity(cityKey);
  const texts = [
    ...(city ? [city.displayName, city.region] : []),
    cityKey,
    ...getWorldCupOfficialFanZonesByCity(cityKey).flatMap((zone) => [
      zone.cityName,
      zone.venueName,
      zone.area,
    ]),
    ...getWorldCupCuratedVenuesByCity(cityKey).flatMap((venue) => [
      venue.cityName,
      venue.venueName,
      venue.addressDisplay,
    ]),
  ];
  // The score looks for signals anywhere in the text, even inside words, so very short ones would
  // match far too often.
  return unique(texts.map(normalizeWorldCupText)).filter((text) => text.length >= MIN_SIGNAL_LENGTH);
}

const HOST_CITY_ALIASES = worldCupHostCities2026.map(({ cityKey, displayName }) => ({
  cityKey,
  aliases: [...getWorldCupCitySignals(cityKey), ...displayName.split('/').map(normalizeWorldCupText)],
}));

/**
 * The text matches a city if it contains one of the city's aliases or is part of one, in whole words. So "Texas", the
 * region, finds Dallas, but "la" doesn't find Atlanta.
 */
export function getWorldCupCityKeyFromValue(value: string | null | undefined): string | null {
  const text = normalizeWorldCupText(value ?? '');
  if (!text) return null;
  // The first city in the host list wins. Houston lies in Texas too, but stands after Dallas.
  const city = HOST_CITY_ALIASES.find(({ aliases }) =>
    aliases.some((alias) => containsWholePhrase(text, alias) || containsWholePhrase(alias, text)),
  );
  return city?.cityKey ?? null;
}

interface CityRelevanceInput {
  textParts?: readonly (string | null | undefined)[] | null;
  itemCity?: string | null;
  cityKey?: string | null;
  cityName?: string | null;
}

export function scoreWorldCupCityRelevance(input: CityRelevanceInput): number {
  // A given key goes ahead of the name, which is looked up only if the key is missing.
  const cityKey = input.cityKey ?? getWorldCupCityKeyFromValue(input.cityName);
  if (!cityKey) return 0;

  const text = normalizeWorldCupText((input.textParts ?? []).filter(Boolean).join(' '));
  const cityScore = getWorldCupCityKeyFromValue(input.itemCity) === cityKey ? SAME_CITY_SCORE : 0;
  // Each signal counts once, however often it occurs. The same city (4), two signals of ten or
  // more characters (2 each) and a shorter one (1) give 9.
  const score = getWorldCupCitySignals(cityKey)
    .filter((signal) => text.includes(signal))
    .reduce((sum, signal) => sum + (signal.length >= STRONG_SIGNAL_LENGTH ? 2 : 1), cityScore);
  // Keeps cities with many venues from running away: 4 plus five long signals is 14, which becomes
  // 12.
  return Math.min(score, MAX_CITY_RELEVANCE);
}
