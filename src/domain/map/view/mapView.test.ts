import type { CityCluster } from '../clusters/mapClusters';
import { filterPinsInBounds, regionToBounds, regionToZoom, zoomToRegionCenter } from '../mapGeometry';
import { buildOpeningRegion, getSelectionFocusRegion, resolveNearMeRegion } from './focusRegions';
import { flyNearMe, followCamera, moveOnToPins } from './localSteps';
import { INITIAL_MAP_VIEW } from './mapViewState';
import { focusCityOnGlobe, resolveCityFocus, selectCluster, switchScope } from './worldSteps';

const HERE = { lat: 40, lng: -74 };
const ON_GLOBE = { ...INITIAL_MAP_VIEW, zoomLevel: 'global' as const };
const cluster = (id: string): CityCluster => ({
  id,
  name: id,
  coordinates: [40, -74],
  eventCount: 3,
  dominantCategory: 'music',
});

it.each([
  [10, 40, 12.6],
  [12.3, 40, 12.75],
  [10, 45, 13.4],
])('from zoom %d, a pin at latitude %d is shown above its sheet at zoom %d', (zoom, lat, target) => {
  const currentRegion = zoomToRegionCenter(HERE.lat, HERE.lng, zoom);
  const region = getSelectionFocusRegion({
    coordinate: { ...HERE, lat },
    currentRegion,
    mapBounds: regionToBounds(currentRegion),
  });
  expect(regionToZoom(region)).toBeCloseTo(target);
  expect(region.latitude).toBeCloseTo(lat - 0.21 * region.latitudeDelta, 6);
});

it('opens a city’s map at its events, even if all are on one side of the centre', () => {
  const pins = [0.056, 0.058, 0.06].map((east) => ({ lat: HERE.lat, lng: HERE.lng + east }));
  const frame = { page: { width: 360, height: 560 }, column: { left: 0, top: 0, right: 360, bottom: 560 } };
  const region = buildOpeningRegion({ backendCityKey: 'x', preferredCenter: HERE, pins }, frame);
  expect(filterPinsInBounds(pins, regionToBounds(region))).toEqual(pins);
});

it('zooms in when "near me" is pressed again at the same spot', () => {
  const first = resolveNearMeRegion(HERE, null);
  const second = resolveNearMeRegion(HERE, {
    zoom: 14,
    center: [-74.001, 40],
    bounds: regionToBounds(first),
  });
  expect([first, second].map(regionToZoom)).toEqual([14, 15]);
});

it('moves to pins that load late, unless the member has moved the map or opened the globe', () => {
  const opened = zoomToRegionCenter(HERE.lat, HERE.lng, 12);
  const at = (lng: number, zoom = 12) => ({
    ...INITIAL_MAP_VIEW,
    camera: { zoom, center: [lng, HERE.lat] as [number, number], bounds: regionToBounds(opened) },
  });
  const flies = [INITIAL_MAP_VIEW, at(HERE.lng), at(HERE.lng + 0.01), at(HERE.lng, 13), ON_GLOBE].map(
    (view) => moveOnToPins(view, opened).cameraFlyToken === 1,
  );
  expect(flies).toEqual([true, true, false, false, false]);
});

it('doesn’t move to the device’s position if the member has opened a city in the meantime', () => {
  expect(flyNearMe({ ...INITIAL_MAP_VIEW, selectedCity: cluster('disc_miami') }, HERE)).toEqual({
    devicePosition: HERE,
  });
  expect(flyNearMe(INITIAL_MAP_VIEW, HERE)).toMatchObject({ cameraFlyToken: 1, devicePosition: HERE });
});

it('zooms in on a selected group of pins, and turns the globe to a selected city, but not to a country', () => {
  expect(selectCluster(INITIAL_MAP_VIEW, cluster('viewport_cell_1:1'))).toMatchObject({
    selectedCity: null,
    cameraFlyToken: 1,
  });
  expect(selectCluster(ON_GLOBE, cluster('country_us'))).not.toHaveProperty('globeFocusToken');
  expect(selectCluster(ON_GLOBE, cluster('disc_miami'))).toMatchObject({
    selectedCity: { id: 'disc_miami' },
    globeFocusToken: 1,
  });
});

it('opens an unknown city immediately, or waits until it is loaded if its key must match exactly', () => {
  const focus = (strictCityKey: boolean) => {
    const target = { cityKey: 'miami', name: 'Miami', strictCityKey };
    return focusCityOnGlobe(ON_GLOBE, target, resolveCityFocus(target, []));
  };
  expect(focus(true)).toMatchObject({ selectedCity: null, pendingCityFocus: { cityKey: 'miami' } });
  expect(focus(false)).toMatchObject({ selectedCity: { eventCount: 0 }, pendingCityFocus: null });
});

it('returns from a country’s map to the globe', () => {
  const drilledCountry = cluster('country_us');
  expect(switchScope({ ...ON_GLOBE, drilledCountry }, 'global')).toMatchObject({ drilledCountry: null });
  expect(switchScope(ON_GLOBE, 'global')).not.toHaveProperty('globeResetToken');
});

it.each([
  ['miami', { drillTarget: { backendCityKey: 'miami' } }],
  ['nyc-new-jersey', { drillTarget: null }],
])('panning from Boston to "%s" opens that city, or returns to the member’s own one', (cityKey, step) => {
  const camera = {
    zoom: 12,
    center: [-74, 40] as [number, number],
    bounds: regionToBounds(zoomToRegionCenter(40, -74, 12)),
  };
  const cities = [{ ...cluster(`disc_${cityKey}`), cityKey }];
  const keys = { shownCityKey: 'boston', ownCityKey: 'nyc-new-jersey' };
  expect(followCamera(INITIAL_MAP_VIEW, camera, { ...keys, cities })).toMatchObject(step);
});
