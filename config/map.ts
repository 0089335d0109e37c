import { switchSetting, textSetting, urlSetting } from './settings';

const token = textSetting('MAPBOX_ACCESS_TOKEN', process.env.EXPO_PUBLIC_MAPBOX_ACCESS_TOKEN);

export const mapSettings = {
  mapProvider: textSetting('MAP_PROVIDER', process.env.EXPO_PUBLIC_MAP_PROVIDER, 'mapbox'),
  /** Geocoding, place search, directions and static images. */
  mapboxApiUrl: urlSetting(
    'MAPBOX_API_URL',
    process.env.EXPO_PUBLIC_MAPBOX_API_URL,
    'https://api.mapbox.com',
  ),
  mapboxAccessToken: token,
  mapboxPublicToken: token,
  hasMapboxToken: token !== '',
  mapDebug: switchSetting('MAP_DEBUG', process.env.EXPO_PUBLIC_MAP_DEBUG, false),
  mapMarkerGeometryQa: switchSetting(
    'MAP_MARKER_GEOMETRY_QA',
    process.env.EXPO_PUBLIC_MAP_MARKER_GEOMETRY_QA,
    false,
  ),
};
