import { getCurrentLanguage, hasTranslation, t } from '@i18n/i18n';
import { DEFAULT_APP_LANGUAGE } from '@i18n/languages';
import type { Translate } from '@i18n/translationKey';

import { resolveBackendCityKeyFromName } from './backendCityKeys';
import { resolveCityDisplayName } from './cityDisplayNames';
import { getSupportedCity } from './supportedCities';

type NamedCluster = { id: string; cityKey?: string; name: string };

/** Only cities whose name differs between languages have a translation. */
export function resolveLocalizedCityDisplayName(
  cityKey: string,
  translate: Translate = t,
  fallbackName?: string | null,
): string {
  const key = `cities.${getSupportedCity(cityKey)?.cityKey ?? cityKey}`;
  const translated = hasTranslation(key) ? translate(key) : key;
  return translated === key ? resolveCityDisplayName({ cityKey, fallbackName }) : translated;
}

/** Translates a stored name that is its city's or its metro's own. Any other, such as a district's, is kept. */
export function localizeStoredCityName(
  name: string,
  cityKey: string | null | undefined,
  translate: Translate = t,
): string {
  const city = getSupportedCity(cityKey ?? resolveBackendCityKeyFromName(name));
  const named = [city, getSupportedCity(city?.parentCityKey)].find(
    (candidate) => candidate && [candidate.label, `${candidate.label} City`, 'NYC Metro'].includes(name),
  );
  if (!named) return name;
  const localized = resolveLocalizedCityDisplayName(named.cityKey, translate);
  // "New York City" and "NYC Metro" are English, also where the city is called "New York".
  return localized === named.label && getCurrentLanguage() === DEFAULT_APP_LANGUAGE ? name : localized;
}

/** An address as it is stored, with its city by the name that the reader knows. */
export function localizeAddress(
  address: string,
  cityKey: string | null | undefined,
  translate: Translate = t,
): string {
  return address
    .split(', ')
    .map((part) => localizeStoredCityName(part, cityKey, translate))
    .join(', ');
}

/** Answers the same cluster when its name needs no change, so that memoised markers are not redrawn. */
export function localizeCityCluster<Cluster extends NamedCluster>(
  cluster: Cluster,
  translate: Translate = t,
): Cluster {
  const city = getSupportedCity(cluster.cityKey ?? cluster.id.replace(/^disc_/, ''));
  const name = city ? resolveLocalizedCityDisplayName(city.cityKey, translate) : cluster.name;
  return name === cluster.name ? cluster : { ...cluster, name };
}
