/*
 * Turns the map's props into the part of the page payload that describes what is drawn: pins or
 * clusters, the route and a searched spot. The camera fields are left to the caller, which adds
 * them when it sends. The result is memoised, and that matters beyond speed: MapboxCityMapWebView
 * sends a payload whenever this object changes.
 */
import { useMemo } from 'react';

import { useTheme } from '@design/theme/theme';
import { editionPinAccent } from '@design/tokens/miamiEdition';

import { toMapboxPinCoordinate } from '@/domain/map/mapCoordinates';
import { isVenueEventPinLayer } from '@/domain/map/mapLayers';
import type { CityMapPagePayload } from '@/domain/map/page/cityPageProtocol';
import { toMapboxCityClusterPayloads } from '@/domain/map/page/clusterItems';
import { toCityMapPinItems } from '@/domain/map/page/pinItems';
import type { MapPin } from '@/domain/map/pins/mapPin';

import { resolveMapPinSocialAccentHex } from '../pinAccent';
import type { CityMapProps } from './cityMapProps';

export type CityMapContent = Omit<
  CityMapPagePayload,
  'flyTo' | 'center' | 'zoom' | 'cameraPadding' | 'flyToSearch'
>;

/** The pins' labels and colours are decided here and not in the page. */
export function useCityMapContent(props: CityMapProps, zoom: number): CityMapContent {
  const { mapLayer, pins, clusters, clusterMarkerScope, routeCoordinates, searchFlyTarget } = props;
  // Null stands in for a missing selection because JSON.stringify drops undefined fields, and the
  // page would then not get the field at all.
  const { selectedPinId = null, selectedClusterId, showPinLabels = false } = props;
  const { colors, edition } = useTheme();

  // Each value used inside must be listed below. One left out would leave old markers on the page,
  // and one that is new on every render would send a payload each time.
  return useMemo(() => {
    // The edition's colour for the category is used only if the pin resolved to its own
    // pinAccentHex. A pin that resolved to another colour keeps that one, and so does a pin whose
    // category has no edition colour.
    function colorOf(pin: MapPin): string {
      const accent = resolveMapPinSocialAccentHex(pin, colors);
      return accent === pin.pinAccentHex
        ? (editionPinAccent(edition, pin.primaryEventCategory) ?? accent)
        : accent;
    }

    // The layer shows either pins or clusters, never both. The other list is sent empty, which
    // replaces what was there before the layer changed.
    const showsPins = isVenueEventPinLayer(mapLayer);
    // The searched spot is left out while a pin is selected. A missing route becomes an empty
    // list.
    return {
      layer: mapLayer,
      selectedPinId,
      pins: showsPins ? toCityMapPinItems(pins, { zoom, selectedPinId, showPinLabels, colorOf }) : [],
      clusters: showsPins
        ? []
        : toMapboxCityClusterPayloads(clusters, { selectedClusterId, scope: clusterMarkerScope }),
      framesClusters: clusterMarkerScope === 'country_drill',
      route:
        routeCoordinates?.map(({ latitude: lat, longitude: lng }) => toMapboxPinCoordinate({ lat, lng })) ??
        [],
      searchedSpot: searchFlyTarget && !selectedPinId ? toMapboxPinCoordinate(searchFlyTarget) : null,
    };
  }, [
    mapLayer,
    pins,
    clusters,
    zoom,
    selectedPinId,
    selectedClusterId,
    showPinLabels,
    clusterMarkerScope,
    routeCoordinates,
    searchFlyTarget,
    colors,
    edition,
  ]);
}
