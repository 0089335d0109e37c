/*
 * Picks what stands in the map's place: the live Mapbox page, a list of the markers, or a static
 * message. The inner component is keyed by city name, so a new city starts with no failure and no
 * retries. Callbacks from the web view set the failure state, which decides the next render. A
 * retry clears it and raises a counter that is part of the web view's key, so a fresh page loads.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { featureFlags } from '@config/featureFlags';
import { mapSettings } from '@config/map';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { MAP_FILTER_PILLS_CLEARANCE, MAP_OVERLAY_Z_INDEX } from '@/domain/map/mapLayout';
import { logLocalMapRenderError, logMapboxInit, logMapboxTokenState } from '@/domain/map/mapLog';
import { buildCityMapWebViewKey } from '@/domain/map/page/cityPageProtocol';
import { MAP_HTML_BUILD_VERSION } from '@/domain/map/page/pageHtml';
import { useOneReload } from '@/hooks/map/useOneReload';

import type { CityMapProps } from './cityMapProps';
import { LocalMapScenesFallback } from './LocalMapScenesFallback';
import { MapboxCityMapWebView } from './MapboxCityMapWebView';
import { MapSlowLoadBanner } from './MapLoadOverlays';
import { StaticCityMapFallback } from './StaticCityMapFallback';

export function CityMapView(props: CityMapProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.surface}>
      <MapProviderAdapter key={props.cityName} {...props} />
    </View>
  );
}

function MapProviderAdapter(props: CityMapProps) {
  const { cityName, shownCityName = cityName, pins, clusters, showMapShell = true } = props;
  const [retryCount, setRetryCount] = useState(0);
  // With 'soft' the map stays mounted under a banner. With 'page-lost' the list replaces it.
  const [failure, setFailure] = useState<'soft' | 'page-lost' | null>(null);
  const mayReload = useOneReload();
  const { hasMapboxToken: tokenReady } = mapSettings;
  const { enableCityMap } = featureFlags;
  const hasMarkers = pins.length + clusters.length > 0;

  // As an effect event, this reads the current pins when it runs. So pins.length doesn't have to
  // be a dependency, and a changed pin count alone logs nothing.
  const logMount = useEffectEvent(() => {
    logMapboxInit({ tokenReady, enableCityMap, webViewAvailable: true, pinCount: pins.length });
    logMapboxTokenState({ tokenReady, enableCityMap });
  });
  useEffect(() => logMount(), [hasMarkers, failure]);

  // Clearing the failure isn't enough after a soft one, because the web view is still mounted. The
  // raised count changes its key, which makes React drop the old page and mount a new one.
  function retry() {
    setFailure(null);
    setRetryCount(retryCount + 1);
  }

  // The page is reloaded without a word as long as mayReload() agrees. After that the list
  // appears, so a page that keeps dying can't reload for ever.
  function loseRenderer() {
    logLocalMapRenderError('android_webview_renderer_gone');
    if (mayReload()) retry();
    else setFailure('page-lost');
  }

  // The order of these checks matters. Markers without a token can still be listed, so that case
  // must be caught here, before the token check below would replace them with a message.
  if (failure === 'page-lost' || (!tokenReady && hasMarkers)) {
    return <LocalMapScenesFallback {...props} cityName={shownCityName} onRetryMap={retry} />;
  }
  if (!hasMarkers && !showMapShell)
    return <StaticCityMapFallback cityName={shownCityName} reason="no-pins" />;
  // Only a map without markers, kept by showMapShell, gets this far without a token.
  if (!tokenReady) {
    return (
      <StaticCityMapFallback
        cityName={shownCityName}
        reason={enableCityMap ? 'mapbox-token-missing' : 'mapbox-unavailable'}
      />
    );
  }

  // A render error counts only for a map with pins and no clusters: 3 pins and 0 clusters bring up
  // the banner, while 0 pins and 5 clusters change nothing.
  return (
    <>
      <MapboxCityMapWebView
        key={`${buildCityMapWebViewKey(MAP_HTML_BUILD_VERSION, retryCount, cityName)}-${props.locale}`}
        {...props}
        onMapReady={() => setFailure(null)}
        onMapRenderError={() => pins.length > 0 && clusters.length === 0 && setFailure('soft')}
        onLoadTimeout={() => setFailure('page-lost')}
        onWebViewProcessGone={loseRenderer}
      />
      {failure === 'soft' && pins.length > 0 && <MapSlowLoadBanner onRetryMap={retry} style={sheet.banner} />}
    </>
  );
}

const sheet = StyleSheet.create({
  surface: { flex: 1, overflow: 'hidden', backgroundColor: Colors.v3Canvas },
  banner: {
    position: 'absolute',
    top: MAP_FILTER_PILLS_CLEARANCE + 8,
    left: 16,
    right: 16,
    zIndex: MAP_OVERLAY_Z_INDEX.filterPills,
  },
});
