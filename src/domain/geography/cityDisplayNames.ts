/*
 * Finds the label of a city from its keys or from a stored name. The name lookup is filled once,
 * on import, from the aliases and the registry, and only resolveCanonicalCityDisplayName uses it.
 */
import { foldWords } from '@/core/text/fold';
import { trimToEmpty } from '@/core/text/trim';

import { CITY_NAME_BACKEND_ALIASES } from './cityAliases';
import type { BackendCityKey } from './cityTypes';
import { getSupportedCity, SUPPORTED_CITIES } from './supportedCities';

type CityNameInput = {
  backendCityKey?: string | null;
  cityKey?: string | null;
  fallbackName?: string | null;
};

const cityKeyByName = new Map<string, BackendCityKey>();

for (const [name, cityKey] of [
  ...CITY_NAME_BACKEND_ALIASES,
  ...SUPPORTED_CITIES.flatMap(({ label, city, cityKey }) => [
    [label, cityKey] as const,
    [city, cityKey] as const,
  ]),
]) {
  const lookup = foldWords(name);
  // The first entry wins, so an alias outranks a label, and an earlier city outranks a later one
  // of the same name.
  if (!cityKeyByName.has(lookup)) cityKeyByName.set(lookup, cityKey);
}

export function resolveCanonicalCityDisplayName({
  backendCityKey,
  cityKey,
  fallbackName,
}: CityNameInput): string | null {
  // Unlike in resolveCityDisplayName, the backend key comes first, so Brooklyn stored with its
  // metro's key gets the metro's label. An unknown name gives null, not the name itself.
  const city =
    getSupportedCity(backendCityKey) ??
    getSupportedCity(cityKey) ??
    getSupportedCity(cityKeyByName.get(foldWords(fallbackName)));
  return city?.label ?? null;
}

/** Prefers `cityKey`, which may be a part of a metro: someone who chose Brooklyn keeps seeing Brooklyn. */
export function resolveCityDisplayName({ cityKey, backendCityKey, fallbackName }: CityNameInput): string {
  return (getSupportedCity(cityKey) ?? getSupportedCity(backendCityKey))?.label ?? trimToEmpty(fallbackName);
}
