import type { MaybeText } from '@/core/text/maybeText';
import { collapseWhitespace, trimToEmpty } from '@/core/text/trim';
import { firstNameSegment } from '@/domain/geography/cityKeyText';
import type { CityReference } from '@/domain/geography/cityTypes';
import { isMetroLocalAreaKey, resolveLocalArea } from '@/domain/geography/markets/localAreas';

const METRO_QUALIFIER_WORDS =
  /\b(new york city|new york|nyc|new jersey|los angeles county|miami-dade|bay area|united states|usa)\b/gi;
const REPEATED_COMMAS = /,(\s*,)+/g;
const OUTER_SEPARATORS = /^[\s,/]+|[\s,/]+$/g;

function stripMetroQualifiers(name: string): string {
  return collapseWhitespace(
    name.replace(METRO_QUALIFIER_WORDS, '').replace(REPEATED_COMMAS, ',').replace(OUTER_SEPARATORS, ''),
  );
}

/**
 * Corrects the state after a town's name. For example, "Hoboken, New York" becomes "Hoboken, NJ". The city's key tells
 * apart towns with the same name, such as San José in Costa Rica.
 */
export function cleanContradictoryCityLabel(cityName: MaybeText, cityKey?: MaybeText): string {
  const name = trimToEmpty(cityName);
  if (!name) return '';

  const area = resolveLocalArea({ cityName: name });
  const isThisTown = !trimToEmpty(cityKey) || resolveLocalArea({ cityKey }).metroKey === area.metroKey;
  if (area.state && isThisTown && isMetroLocalAreaKey(area.localAreaKey)) {
    const town = stripMetroQualifiers(firstNameSegment(name) || area.displayName);
    if (town) return `${town}, ${area.state}`;
  }
  return stripMetroQualifiers(name);
}

export function formatMetroLocalAreaLabel(place: CityReference): string {
  const area = resolveLocalArea(place);
  if (!area.displayName || !isMetroLocalAreaKey(place.cityKey ?? area.localAreaKey)) {
    return cleanContradictoryCityLabel(place.cityName, place.cityKey);
  }
  return area.state ? `${area.displayName}, ${area.state}` : area.displayName;
}
