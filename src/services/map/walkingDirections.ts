import { mapSettings } from '@config/map';

import type { LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { parseWalkingRoute, type WalkingRoute } from '@/domain/map/walkingRoute';
import { httpFetch } from '@/platform/network/http';

export async function fetchWalkingRoute(from: LatLng, to: LatLng): Promise<WalkingRoute | null> {
  if (!mapSettings.hasMapboxToken || !isValidLatLng(from.lat, from.lng) || !isValidLatLng(to.lat, to.lng))
    return null;

  const path = `/directions/v5/mapbox/walking/${from.lng},${from.lat};${to.lng},${to.lat}`;
  const query = `geometries=geojson&overview=full&access_token=${encodeURIComponent(mapSettings.mapboxAccessToken)}`;
  try {
    const response = await httpFetch(`${mapSettings.mapboxApiUrl}${path}?${query}`);
    return response.ok ? parseWalkingRoute(await response.json()) : null;
  } catch {
    return null;
  }
}
