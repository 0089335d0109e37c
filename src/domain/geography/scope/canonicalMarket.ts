/*
 * Combines the scope of a location with the registry's data for its metro. The scope supplies the
 * keys to query, while the supported city supplies the country, the label and the onboarding key.
 * A location without a supported city still gets a full result, built from the scope and fixed
 * defaults.
 */
import type { BackendCityKey } from '../cityTypes';
import { resolveLocalizedCityDisplayName } from '../localizedCityNames';
import { type LocalAreaInput, UNKNOWN_LOCAL_AREA_KEY } from '../markets/localAreas';
import {
  resolveHubSubdivisionToken,
  resolveMarketClusterKey,
  resolveMarketSubdivisionToken,
} from '../markets/marketClusters';
import { getSupportedCity } from '../supportedCities';
import { type DiscoveryLocationScope, resolveDiscoveryLocationScope } from './discoveryLocationScope';

/** The market of a location. A borough or neighbourhood has the name and the events of its metro. */
export type CanonicalMarket = {
  countryCode: string;
  regionCode: string | null;
  metroKey: string | null;
  poolKey: string;
  /** Empty if the location is unknown. */
  cityKey: string;
  neighborhoodKey: string | null;
  parentCityKey: string | null;
  clusterKey: string;
  backendCityKey: BackendCityKey;
  onboardingCityKey: string;
  displayName: string;
  nativeDisplayName: string;
  queryCityKeys: string[];
  scope: DiscoveryLocationScope;
};

export function resolveCanonicalMarket(input: LocalAreaInput): CanonicalMarket {
  const scope = resolveDiscoveryLocationScope(input);
  const { metroKey, localAreaKey, localAreaType } = scope;
  const cityKey = localAreaKey === UNKNOWN_LOCAL_AREA_KEY ? '' : localAreaKey;
  const poolKey = metroKey ?? localAreaKey;
  // The metro is looked up first, so a place inside one takes the metro's names. The backend key
  // is a second chance when the pool key isn't a supported city.
  const city = getSupportedCity(poolKey) ?? getSupportedCity(scope.backendCityKey);
  const nativeDisplayName = city?.label ?? scope.displayName;

  // The country falls back to `US`, so that value doesn't prove that a city was found. An unknown
  // location has an empty `cityKey`, and its onboarding key then falls back to `poolKey`.
  return {
    countryCode: city?.country ?? 'US',
    regionCode: resolveMarketSubdivisionToken(cityKey) ?? resolveHubSubdivisionToken(metroKey),
    metroKey,
    poolKey,
    cityKey,
    neighborhoodKey: localAreaType === 'neighborhood' || localAreaType === 'borough' ? cityKey : null,
    parentCityKey: scope.parentCityKey,
    clusterKey: resolveMarketClusterKey(cityKey),
    backendCityKey: scope.backendCityKey ?? poolKey,
    onboardingCityKey: city?.onboardingCityKey ?? (cityKey || poolKey),
    displayName: city ? resolveLocalizedCityDisplayName(city.cityKey) : nativeDisplayName,
    nativeDisplayName,
    queryCityKeys: scope.queryCityKeys,
    scope,
  };
}
