import { trimToNull } from '@/core/text/trim';

export interface HomeMapDataWarmupTarget {
  key: string;
  params: { backendCityKey: string; cityName: string; userId: string | null };
}

export function resolveHomeMapDataWarmupTarget(home: {
  mapInNav: boolean;
  mapMounted: boolean;
  currentView: string;
  travelModeDiscoveryActive: boolean;
  discoveryQueryMode?: string | null;
  backendCityKey?: string | null;
  cityName?: string | null;
  userId?: string | null;
}): HomeMapDataWarmupTarget | null {
  if (!home.mapInNav || home.mapMounted || home.currentView === 'map') return null;
  if (home.travelModeDiscoveryActive || home.discoveryQueryMode === 'geo') return null;

  const backendCityKey = trimToNull(home.backendCityKey);
  const cityName = trimToNull(home.cityName);
  if (!backendCityKey || !cityName) return null;

  const userId = trimToNull(home.userId);
  return { key: `${userId ?? 'guest'}:${backendCityKey}`, params: { backendCityKey, cityName, userId } };
}
