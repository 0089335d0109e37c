import { t } from '@i18n/i18n';

import { toRadians } from '@/core/geo/distance';
import { groupBy, sortByDescending, sumBy } from '@/core/values/lists';
import { isPositiveEventCount } from '@/domain/events/trust/trustedCounts';

import { isLiveSceneMapPin, type MapPin } from './mapPin';
import { computeMapPinPulseLevel } from './pinPulse';

const GRID_STEPS = [
  { belowZoom: 10, cellDegrees: 0.03 },
  { belowZoom: 11.5, cellDegrees: 0.016 },
  { belowZoom: 12.5, cellDegrees: 0.008 },
  { belowZoom: 13.5, cellDegrees: 0.003 },
];

const SAME_DISTANCE = 1e-15;

/** The width of a marker as a share of the world's width at zoom 0. Each further zoom level halves the share. */
const MARKER_WIDTH = 34 / 512;
/** The tilted camera shortens distances to the north by this factor, compared to the east. */
const NORTHWARD = 0.66;

/** Uses a real venue instead of the mean position, so that the marker is on land and keeps a stable id. */
function findCentralPin(pins: readonly MapPin[]): MapPin {
  const meanLat = sumBy(pins, ({ lat }) => lat) / pins.length;
  const meanLng = sumBy(pins, ({ lng }) => lng) / pins.length;
  const lngScale = Math.cos(toRadians(meanLat));
  const offCenter = ({ lat, lng }: MapPin) => (lat - meanLat) ** 2 + ((lng - meanLng) * lngScale) ** 2;

  return pins.reduce((best, pin) => {
    const gain = offCenter(best) - offCenter(pin);
    return (Math.abs(gain) <= SAME_DISTANCE ? pin.id < best.id : gain > 0) ? pin : best;
  });
}

/** Each event is one scene, and so is each venue without events. */
export function countScenes(pins: readonly MapPin[]): number {
  return sumBy(pins, ({ venueEventCount: count }) => (isPositiveEventCount(count) ? count : 1));
}

type PinGroup = { central: MapPin; pins: readonly MapPin[] };

function buildDisplayGroup({ central, pins }: PinGroup): MapPin {
  if (pins.length === 1) return central;

  const total = countScenes(pins);
  const hottest = pins
    .map(computeMapPinPulseLevel)
    .reduce((best, pulse) => (pulse.heat > best.heat ? pulse : best));
  return {
    ...central,
    venueEventCount: total,
    displayClusterCount: total,
    displayClusterMemberIds: pins.map(({ id }) => id),
    displayClusterPulseVisual: hottest,
    displayClusterHasLiveEvent: pins.some(isLiveSceneMapPin),
    groupDisplayTitle: t('places.pin.scenes', { total }),
    groupVenueCount: Math.max(central.groupVenueCount ?? 0, pins.length),
  };
}

/** Markers of two neighbouring cells may overlap at their common edge. */
function joinOverlapping(cells: Iterable<readonly MapPin[]>, zoom: number): PinGroup[] {
  const reach = (360 * MARKER_WIDTH) / 2 ** zoom;
  const groups: PinGroup[] = [];
  for (const pins of sortByDescending(cells, countScenes)) {
    const central = findCentralPin(pins);
    const covered = groups.find(
      ({ central: { lat, lng } }) => Math.hypot(lng - central.lng, (lat - central.lat) * NORTHWARD) < reach,
    );
    if (covered) covered.pins = [...covered.pins, ...pins];
    else groups.push({ central, pins });
  }
  return groups;
}

export function clusterVenuePinsForDisplay(pins: MapPin[], zoom: number): MapPin[] {
  const step = GRID_STEPS.find(({ belowZoom }) => zoom < belowZoom);
  if (!step || pins.length < 2) return pins;

  const toCell = (degrees: number) => Math.floor(degrees / step.cellDegrees);
  const cells = groupBy(pins, ({ lat, lng }) => `${toCell(lat)}:${toCell(lng)}`);
  return joinOverlapping(cells.values(), zoom).map(buildDisplayGroup);
}
