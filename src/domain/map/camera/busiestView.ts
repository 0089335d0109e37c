import { type LatLng, toRadians } from '@/core/geo/distance';
import { uniqueBy } from '@/core/values/lists';

import {
  isLowMap,
  MAP_FILTER_PILLS_CLEARANCE,
  MAP_FILTER_PILLS_HEIGHT,
  type MapBox,
  type MapFrame,
} from '../mapLayout';

export const CAMERA_PITCH = 60;
/** The camera's distance from the spot that it looks at, in heights of the page. */
const CAMERA_DISTANCE = 1.5;
const TILE_SIZE = 512;
const MARKER_RADIUS = 18;

const SIN_PITCH = Math.sin(toRadians(CAMERA_PITCH));
const COS_PITCH = Math.cos(toRadians(CAMERA_PITCH));

/** The space that the map's buttons take in its lower corners when all of them are visible. */
const SCOPE_SWITCH = { width: 190, height: 78 };
const BUTTONS = { width: 64, height: 232 };
/** The height of the row that the buttons form across a low map. */
const BUTTON_ROW_HEIGHT = 56;

/** An offset from the page's middle, to the right and down. */
type Spot = { x: number; y: number };

const add = (a: Spot, b: Spot): Spot => ({ x: a.x + b.x, y: a.y + b.y });
const subtract = (a: Spot, b: Spot): Spot => ({ x: a.x - b.x, y: a.y - b.y });

/** Converts a spot on a flat map to its position on the tilted map. */
function tilt({ x, y }: Spot, distance: number): Spot {
  const scale = distance / (distance - y * SIN_PITCH);
  return { x: x * scale, y: y * COS_PITCH * scale };
}

function flatten({ x, y }: Spot, distance: number): Spot {
  const flatY = (y * distance) / (distance * COS_PITCH + y * SIN_PITCH);
  return { x: x * (1 - (flatY * SIN_PITCH) / distance), y: flatY };
}

function middleOf(spots: Spot[]): Spot {
  const middle = (values: number[]) => (Math.min(...values) + Math.max(...values)) / 2;
  return { x: middle(spots.map(({ x }) => x)), y: middle(spots.map(({ y }) => y)) };
}

function createClearing(frame: MapFrame) {
  const { page, column } = frame;
  const { left, right, bottom } = column;
  const isLow = isLowMap(frame);
  const top = column.top + (isLow ? MAP_FILTER_PILLS_HEIGHT : MAP_FILTER_PILLS_CLEARANCE);
  const lowest = bottom - (isLow ? BUTTON_ROW_HEIGHT : SCOPE_SWITCH.height);
  const covers: MapBox[] = [
    { left, right, top: 0, bottom: top },
    { left, right, top: bottom, bottom: page.height },
    { left, right: isLow ? right : left + SCOPE_SWITCH.width, top: lowest, bottom },
    { left: right - BUTTONS.width, right, top: isLow ? lowest : bottom - BUTTONS.height, bottom },
  ];
  const pageMiddle = { x: page.width / 2, y: page.height / 2 };
  const isWithin = ({ x, y }: Spot, box: MapBox, margin: number) =>
    x > box.left - margin && x < box.right + margin && y > box.top - margin && y < box.bottom + margin;

  return {
    middle: subtract({ x: (left + right) / 2, y: (top + lowest) / 2 }, pageMiddle),
    lowest: lowest - pageMiddle.y,
    holds(spot: Spot): boolean {
      const place = add(spot, pageMiddle);
      const isOnPage = isWithin(
        place,
        { left: 0, top: 0, right: page.width, bottom: page.height },
        -MARKER_RADIUS,
      );
      return isOnPage && !covers.some((cover) => isWithin(place, cover, MARKER_RADIUS));
    },
  };
}

/** Returns the map center with the most pins that no control covers. Null if there is no such center. */
export function findBusiestView(pins: readonly LatLng[], zoom: number, frame: MapFrame): LatLng | null {
  const [origin] = pins;
  if (!origin) return null;

  const distance = frame.page.height * CAMERA_DISTANCE;
  const clearing = createClearing(frame);
  const middle = flatten(clearing.middle, distance);
  // Count only pins within this distance north or south of the middle. Without the northern limit, the best view would
  // have the whole city far away, in the narrow strip below the sky.
  const reach = flatten({ x: 0, y: clearing.lowest }, distance).y - middle.y;

  const eastward = (TILE_SIZE * 2 ** zoom) / 360;
  const southward = -eastward / Math.cos(toRadians(origin.lat));
  const spots = pins.map(({ lat, lng }) => ({
    x: (lng - origin.lng) * eastward,
    y: (lat - origin.lat) * southward,
  }));
  const listClear = (camera: Spot) =>
    spots
      .map((spot) => subtract(spot, camera))
      .filter(({ y }) => Math.abs(y - middle.y) <= reach)
      .map((spot) => tilt(spot, distance))
      .filter(clearing.holds);

  let camera: Spot | null = null;
  let clear: Spot[] = [];
  for (const spot of uniqueBy(spots, ({ x, y }) => `${x},${y}`)) {
    const candidate = subtract(spot, middle);
    const found = listClear(candidate);
    if (found.length > clear.length) [camera, clear] = [candidate, found];
  }
  if (!camera) return null;

  // The visible pins may all be on one side of the camera's spot. So center them, unless fewer pins would then be
  // visible.
  const centered = add(camera, subtract(flatten(middleOf(clear), distance), middle));
  const { x, y } = listClear(centered).length < clear.length ? camera : centered;
  return { lat: origin.lat + y / southward, lng: origin.lng + x / eastward };
}
