import { getCurrentLanguage, hasTranslation, t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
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

/**
 * Translates a stored name if it is the name of its city or metro. Any other name, such as a district's, stays
 * unchanged.
 */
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
  // "New York City" and "NYC Metro" are shown only in English. Other languages show their own name for New York.
  return localized === named.label && getCurrentLanguage() === DEFAULT_APP_LANGUAGE ? name : localized;
}

/** For example "New York 10001" or "06000 Mexico City". */
const WITH_POSTCODE = /^(\d{5} )?(.+?)( \d{5})?$/;

/** The stored address, with the names of its city and country translated for the reader. */
export function localizeAddress(
  address: string,
  cityKey: string | null | undefined,
  translate: Translate = t,
): string {
  return address
    .split(', ')
    .map((part, index, { length }) => {
      const localized = part.replace(
        WITH_POSTCODE,
        (_, before = '', name: string, after = '') =>
          `${before}${localizeStoredCityName(name, cityKey, translate)}${after}`,
      );
      return index > 0 && index === length - 1 ? translateKnownCopy(localized, translate) : localized;
    })
    .join(', ');
}

/** Returns the same object if the name doesn't change, so that memoised markers don't render again. */
export function localizeCityCluster<Cluster extends NamedCluster>(
  cluster: Cluster,
  translate: Translate = t,
): Cluster {
  const city = getSupportedCity(cluster.cityKey ?? cluster.id.replace(/^disc_/, ''));
  const name = city ? resolveLocalizedCityDisplayName(city.cityKey, translate) : cluster.name;
  return name === cluster.name ? cluster : { ...cluster, name };
}
