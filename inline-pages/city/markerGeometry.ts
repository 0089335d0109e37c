import type { CityMapPageMessage, CityMapPagePayload } from '@/domain/map/page/cityPageProtocol';

import type { ProviderMap } from '../common/providerMap';

const spread = (values: number[]) => Math.max(...values) - Math.min(...values);

/** Finds markers that a style sheet has moved from their places. Such markers end up in one column. */
export function checkMarkerGeometry(
  map: ProviderMap,
  { layer, pins, clusters }: CityMapPagePayload,
): CityMapPageMessage[] {
  const kind = pins.length > 0 ? 'pins' : 'clusters';
  const items = [...pins, ...clusters];
  const markers = Array.from(document.querySelectorAll('.marker'));
  const findings: CityMapPageMessage[] = [];

  const nonAbsoluteCount = markers.filter(
    (marker) => getComputedStyle(marker).position !== 'absolute',
  ).length;
  if (nonAbsoluteCount > 0)
    findings.push({ type: 'MAP_MARKER_LAYOUT_INVALID', kind, layer, nonAbsoluteCount });

  const projectedSpreadPx = spread(items.map(({ lng, lat }) => map.project([lng, lat]).x));
  const screenSpreadPx = spread(markers.map((marker) => marker.getBoundingClientRect().x));
  if (items.length >= 5 && screenSpreadPx < projectedSpreadPx / 4) {
    findings.push({
      type: 'MAP_MARKER_COLUMN',
      kind,
      layer,
      zoom: map.getZoom(),
      count: items.length,
      projectedSpreadPx,
      screenSpreadPx,
      distinctLongitudeBands: new Set(items.map(({ lng }) => lng.toFixed(3))).size,
      sourceLongitudeSpanDegrees: spread(items.map(({ lng }) => lng)),
    });
  }
  return findings;
}
