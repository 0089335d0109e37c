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
/** The camera hangs this many heights of the page away from the spot that it looks at. */
const CAMERA_DISTANCE = 1.5;
const TILE_SIZE = 512;
const MARKER_RADIUS = 18;

const SIN_PITCH = Math.sin(toRadians(CAMERA_PITCH));
const COS_PITCH = Math.cos(toRadians(CAMERA_PITCH));

/** What the map's buttons take of its lower corners once all of them are there. */
const SCOPE_SWITCH = { width: 190, height: 78 };
const BUTTONS = { width: 64, height: 232 };
/** What they take of a low map's whole width. */
const BUTTON_ROW_HEIGHT = 56;

/** Points to the right of and below the page's middle. */
type Spot = { x: number; y: number };

const add = (a: Spot, b: Spot): Spot => ({ x: a.x + b.x, y: a.y + b.y });
const subtract = (a: Spot, b: Spot): Spot => ({ x: a.x - b.x, y: a.y - b.y });

/** Where the tilted map draws what lies there on a flat one. */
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

/** Answers whether a marker on the page would be seen whole, and where the middle and the lower end of such places are. */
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

/** Where to look so that the most pins stand clear of the map's controls. Null when none can. */
export function findBusiestView(pins: readonly LatLng[], zoom: number, frame: MapFrame): LatLng | null {
  const [origin] = pins;
  if (!origin) return null;

  const distance = frame.page.height * CAMERA_DISTANCE;
  const clearing = createClearing(frame);
  const middle = flatten(clearing.middle, distance);
  // As far to the north as to the south: in the distance the whole city would fit into a strip below the sky.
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

  // The pins around one of them may all lie to one side of it.
  const centered = add(camera, subtract(flatten(middleOf(clear), distance), middle));
  const { x, y } = listClear(centered).length < clear.length ? camera : centered;
  return { lat: origin.lat + y / southward, lng: origin.lng + x / eastward };
}
