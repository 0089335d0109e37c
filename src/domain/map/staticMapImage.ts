import { mapSettings } from '@config/map';

export function buildMapboxStaticImageUrl(
  latitude: number,
  longitude: number,
  accessToken: string,
  { width = 600, height = 300, zoom = 14 } = {},
): string {
  const view = `${longitude},${latitude},${zoom},0/${width}x${height}`;
  return `${mapSettings.mapboxApiUrl}/styles/v1/mapbox/navigation-night-v1/static/${view}?access_token=${encodeURIComponent(accessToken)}`;
}
