import type { MaybeText } from '@/core/text/maybeText';

import { normalizeCityKey } from '../cityKeyText';
import { getSupportedCity } from '../supportedCities';
import { isInsideMetro, resolveLocalArea } from './localAreas';

// A metro that spans several states has a hub side and a satellite side. For New York, these are the boroughs and New
// Jersey.

/** "ny/nj" gives "NY". */
export function parseRegionToken(region: string | null | undefined): string | null {
  const token = region?.split(/[/,]/)[0]?.trim() ?? '';
  return /^[a-z]{2,5}$/i.test(token) ? token.toUpperCase() : null;
}

export function resolveMarketSubdivisionToken(cityKey: MaybeText): string | null {
  const area = resolveLocalArea({ cityKey: normalizeCityKey(cityKey) });
  return parseRegionToken(area.state ?? getSupportedCity(area.metroKey)?.region);
}

export function resolveHubSubdivisionToken(metroKey: MaybeText): string | null {
  return parseRegionToken(getSupportedCity(metroKey)?.region) ?? resolveMarketSubdivisionToken(metroKey);
}

export function resolveMarketClusterKey(cityKey: MaybeText): string {
  const { metroKey, localAreaKey } = resolveLocalArea({ cityKey });
  return `${metroKey ?? localAreaKey}::${resolveMarketSubdivisionToken(localAreaKey) ?? 'local'}`;
}

export function isSatelliteMarketCluster(cityKey: MaybeText): boolean {
  const area = resolveLocalArea({ cityKey });
  if (!isInsideMetro(area)) return false;

  const hubToken = resolveHubSubdivisionToken(area.metroKey);
  const areaToken = resolveMarketSubdivisionToken(area.localAreaKey);
  return hubToken !== null && areaToken !== null && hubToken !== areaToken;
}

export function isPrimaryMarketCluster(cityKey: MaybeText): boolean {
  return !isSatelliteMarketCluster(cityKey);
}

/** Whether both keys are on the same side of the same metro. If the metro of one is unknown, only the sides count. */
export function isSameMarketCluster(firstKey: MaybeText, secondKey: MaybeText): boolean {
  const firstMetro = resolveLocalArea({ cityKey: firstKey }).metroKey;
  const secondMetro = resolveLocalArea({ cityKey: secondKey }).metroKey;
  if (firstMetro && secondMetro && firstMetro !== secondMetro) return false;
  return isSatelliteMarketCluster(firstKey) === isSatelliteMarketCluster(secondKey);
}
