import { t } from '@i18n/i18n';

import { toRadians } from '@/core/geo/distance';
import { groupBy, sortByDescending, sumBy } from '@/core/values/lists';
import { isPositiveEventCount } from '@/domain/events/trust/trustedCounts';

import { isLiveSceneMapPin, type MapPin } from './mapPin';
import { computeMapPinPulseLevel } from './pinPulse';

/** From the last zoom on, every pin stands alone. */
const GRID_STEPS = [
  { belowZoom: 10, cellDegrees: 0.03 },
  { belowZoom: 11.5, cellDegrees: 0.016 },
  { belowZoom: 12.5, cellDegrees: 0.008 },
  { belowZoom: 13.5, cellDegrees: 0.003 },
];

const SAME_DISTANCE = 1e-15;

/** A marker takes this share of the world's width at zoom 0, and half of that at each further zoom. */
const MARKER_WIDTH = 34 / 512;
/** The tilted camera draws a way north this much shorter than one east. */
const NORTHWARD = 0.66;

/** A real venue rather than the mean, so that the marker stands on land and keeps a stable id. */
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

/** The unit of every number on the map: an event, or a venue without any. */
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

/** Two cells may have their markers at the edge between them. The smaller group then joins the larger. */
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

/** Draws the pins of one grid cell as one, and so that no marker lies on another. */
export function clusterVenuePinsForDisplay(pins: MapPin[], zoom: number): MapPin[] {
  const step = GRID_STEPS.find(({ belowZoom }) => zoom < belowZoom);
  if (!step || pins.length < 2) return pins;

  const toCell = (degrees: number) => Math.floor(degrees / step.cellDegrees);
  const cells = groupBy(pins, ({ lat, lng }) => `${toCell(lat)}:${toCell(lng)}`);
  return joinOverlapping(cells.values(), zoom).map(buildDisplayGroup);
}
