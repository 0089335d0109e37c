import { featureFlags } from './featureFlags';
import { switchSetting, textSetting, urlSetting } from './settings';

const givenToken = textSetting('MAPBOX_ACCESS_TOKEN', process.env.EXPO_PUBLIC_MAPBOX_ACCESS_TOKEN);
// The token is visible in pages and URLs, so only a public one is accepted.
const token = featureFlags.enableMapbox && givenToken.startsWith('pk.') ? givenToken : '';

export const mapSettings = {
  mapboxApiUrl: urlSetting(
    'MAPBOX_API_URL',
    process.env.EXPO_PUBLIC_MAPBOX_API_URL,
    'https://api.mapbox.com',
  ),
  /** The folder with `mapbox-gl.js` and `mapbox-gl.css`. */
  mapboxLibraryUrl: urlSetting(
    'MAPBOX_LIBRARY_URL',
    process.env.EXPO_PUBLIC_MAPBOX_LIBRARY_URL,
    'https://api.mapbox.com/mapbox-gl-js/v3.9.4',
  ),
  cityStyleUrl: textSetting(
    'MAPBOX_CITY_STYLE_URL',
    process.env.EXPO_PUBLIC_MAPBOX_CITY_STYLE_URL,
    'mapbox://styles/mapbox/dark-v11',
  ),
  globeStyleUrl: textSetting(
    'MAPBOX_GLOBE_STYLE_URL',
    process.env.EXPO_PUBLIC_MAPBOX_GLOBE_STYLE_URL,
    'mapbox://styles/mapbox/navigation-night-v1',
  ),
  /** The host under which phones load the map pages. The default is reserved and never resolves. */
  pageBaseUrl: urlSetting(
    'MAP_PAGE_BASE_URL',
    process.env.EXPO_PUBLIC_MAP_PAGE_BASE_URL,
    'https://oravine.invalid',
  ),
  /** The address in a shared place's link, which opens in any browser. */
  placeLinkUrl: urlSetting(
    'PLACE_LINK_URL',
    process.env.EXPO_PUBLIC_PLACE_LINK_URL,
    'https://maps.apple.com',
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
