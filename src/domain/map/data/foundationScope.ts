/*
 * Tells which data belongs to a map view and what state that view is in. A key names one load by
 * viewer, place and dates, city names are brought to one form, and the results of several loads
 * are reduced to one status.
 */
import { trimToNull } from '@/core/text/trim';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { isSameDiscoveryMetro } from '@/domain/geography/scope/inventoryCity';

export type MapDataStatus = 'ready' | 'loading' | 'error' | 'empty';

type FoundationRequestScope = Partial<
  Record<'viewerId' | 'backendCityKey' | 'cityKey' | 'geoHash' | 'startDate' | 'endDate', string | null>
>;

export function buildMapFoundationRequestScopeKey(scope: FoundationRequestScope): string {
  // Each part has a default and so keeps its position: a guest in 'miami' without dates gets
  // "guest:miami:city:open:open".
  return [
    trimToNull(scope.viewerId) ?? 'guest',
    trimToNull(scope.backendCityKey) ?? trimToNull(scope.cityKey) ?? 'global',
    trimToNull(scope.geoHash) ?? 'city',
    scope.startDate ?? 'open',
    scope.endDate ?? 'open',
  ].join(':');
}

/** Whether the map may show the data of `foundationCityKey` while `backendCityKey` is on screen. */
export function isFoundationCityScopeOpen(foundationCityKey: string | null, backendCityKey: string): boolean {
  return (
    foundationCityKey === null ||
    foundationCityKey === backendCityKey ||
    isSameDiscoveryMetro(foundationCityKey, backendCityKey)
  );
}

export function normalizeMapCityKey(text: string | null | undefined): string | null {
  const key = trimToNull(text);
  // Text that neither lookup knows is kept in lower case, so spellings that differ only in
  // capitals still match.
  return key && (resolveBackendCityKey(key) ?? resolveBackendCityKeyFromName(key) ?? key.toLowerCase());
}

export function resolveMapDiscoveryOverlayStatus(overlay: {
  pinCount: number;
  foundationSettled: boolean;
  viewportStatus?: MapDataStatus | null;
  foundationEventsFailed: boolean;
  foundationSpotsFailed: boolean;
}): MapDataStatus {
  // The order matters. Pins on the map win over a running or failed load, and loading wins over
  // failure, because pins may still arrive from the other source.
  if (overlay.pinCount > 0) return 'ready';
  if (!overlay.foundationSettled || overlay.viewportStatus === 'loading') return 'loading';
  const hasFailed =
    overlay.foundationEventsFailed || overlay.foundationSpotsFailed || overlay.viewportStatus === 'error';
  return hasFailed ? 'error' : 'empty';
}
