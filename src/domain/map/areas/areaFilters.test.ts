/*
 * Checks how places and events are assigned to areas, from coordinates, address text and names,
 * and how the filter chips count them. The cases run against the real registry and drawn boxes, so
 * a change to those tables can fail here.
 */
import { buildEvent } from '@dev/testing/fixtures/events';
import { buildPlace } from '@dev/testing/fixtures/places';

import { NEIGHBORHOODS } from '@/domain/geography/registry/neighborhoods';

import { resolveAreaIdFromCoordinates } from './areaBounds';
import { buildMapAreaFilters, filterPlacesForAreaFilter } from './areaFilters';
import { resolveAreaIdForPlace } from './areaResolution';

const WILLIAMSBURG = { lat: 40.712, lng: -73.955 };

it('finds every registered neighbourhood at its own centre', () => {
  expect(NEIGHBORHOODS.filter(({ key, lat, lng }) => resolveAreaIdFromCoordinates(lat, lng) !== key)).toEqual(
    [],
  );
});

it.each([
  [{ lat: 40.7549, lng: -73.984 }, 'manhattan'],
  [{ lat: 40.7075, lng: -74.0113 }, 'manhattan'],
  [{ lat: 40.7433, lng: -73.9196 }, 'queens'],
  [{ lat: 40.8296, lng: -73.9262 }, 'bronx'],
  [{ ...WILLIAMSBURG, addressDisplay: '12 Manhattan Ave, Brooklyn' }, 'williamsburg'],
  [{ ...WILLIAMSBURG, addressDisplay: '5 Hudson St, Hoboken', cityName: 'Hoboken' }, 'hoboken'],
  [{ lat: null, name: 'Harlem Tavern' }, 'harlem'],
])('finds that a place with %j is in %s', (fields, areaId) => {
  expect(resolveAreaIdForPlace(buildPlace(fields))).toBe(areaId);
});

it("counts an area's events and places for its parents too, and lists the neighbourhoods of only one borough", () => {
  const places = [buildPlace(), buildPlace(WILLIAMSBURG), buildPlace({ lat: 40.6958, lng: -73.9171 })];
  const events = [buildEvent({ boroughKey: 'brooklyn', neighborhoodKey: 'williamsburg' })];
  const chips = buildMapAreaFilters({
    backendCityKey: 'nyc-new-jersey',
    events,
    places,
    selectedAreaId: 'bushwick',
  });

  // Brooklyn's 3 are the event and the two places in williamsburg and bushwick. "All" counts each
  // item once: three places and one event.
  expect(chips.filter(({ count }) => count > 0).map(({ id, count }) => `${id} ${count}`)).toEqual([
    'all 4',
    'manhattan 1',
    'brooklyn 3',
    'williamsburg 2',
    'bushwick 1',
  ]);
  expect(filterPlacesForAreaFilter(places, 'brooklyn')).toEqual(places.slice(1));
});
