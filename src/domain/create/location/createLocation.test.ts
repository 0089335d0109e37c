/*
 * Checks the order in which posts and live broadcasts choose their city, and the location text
 * that readers see. The cases start from one input with an active trip and no device location, and
 * change one source at a time.
 */
import { initI18n } from '@i18n/i18n';

import { resolveCreateCityContext } from './createCityContext';
import { resolveGoLiveLocationContext } from './goLiveLocation';
import { formatCreateWhereSelectedMeta, formatCreateWhereSummary } from './whereSummary';

const MIAMI = { latitude: 25.7617, longitude: -80.1918 };
/**
 * The dates are relative to today, because the trip has to be under way whenever the test runs: it
 * began yesterday and ends in five days.
 */
const day = (offset: number) => new Date(Date.now() + offset * 86_400_000).toISOString().slice(0, 10);
const trip = {
  isActive: true,
  city: 'Toronto, ON',
  cityKey: 'toronto-on-ca',
  startDate: day(-1),
  endDate: day(5),
};

const input = {
  permission: 'denied' as const,
  coordinates: null,
  discoveryInput: { travelMode: trip, hydrated: true },
};

test('a post uses the device’s city, or else the trip’s, or else the city on screen', () => {
  expect(resolveCreateCityContext(input)).toMatchObject({ locationLabel: 'Planning for Toronto' });
  expect(resolveCreateCityContext({ ...input, permission: 'granted', coordinates: MIAMI })).toMatchObject({
    backendCityKey: 'miami',
    locationLabel: 'Using Miami',
    usedDeviceLocation: true,
  });

  // Without the trip, the city on screen gets its turn.
  const atHome = { ...input, discoveryInput: { hydrated: true } };
  expect(resolveCreateCityContext({ ...atHome, discoveryCityKey: 'miami' })).toMatchObject({
    backendCityKey: 'miami',
    locationLabel: 'Location off · Using Miami',
  });
  // Nothing is known here, so the key is empty and the label asks for a city.
  expect(resolveCreateCityContext(atHome)).toMatchObject({
    cityKey: '',
    hasResolvableCity: false,
    locationLabel: 'Choose a city to post this update.',
  });
});

test('a live broadcast uses the city of its event, the picked city or the host’s home city, but never the city of a trip', () => {
  // The event's city wins although the trip is active. A venue name then replaces the city in the
  // label.
  const event = { eventCityName: 'Toronto, ON' };
  expect(resolveGoLiveLocationContext({ ...input, ...event }).locationLabel).toBe('Live from Toronto');
  expect(resolveGoLiveLocationContext({ ...input, ...event, eventVenueName: 'The Rex' }).locationLabel).toBe(
    'Live at The Rex',
  );
  // The picked key and the backend's key differ for this city, so this also checks the translation
  // between them.
  const picked = { manualCityKey: 'new-york-ny-us', manualCityName: 'New York' };
  expect(resolveGoLiveLocationContext({ ...input, ...picked })).toMatchObject({
    backendCityKey: 'nyc-new-jersey',
    locationSource: 'manual',
  });
  // The trip to Toronto is still active, but the broadcast falls back to the home city from the
  // profile.
  const home = { travelMode: trip, homeCity: 'Miami', hydrated: true };
  expect(resolveGoLiveLocationContext({ ...input, discoveryInput: home })).toMatchObject({
    cityName: 'Miami',
    locationSource: 'profile',
    locationUnavailable: true,
  });
});

test('the location text of an event contains its city only once, in the reader’s language', async () => {
  // Spanish makes the translation visible, since 'New York' becomes 'Nueva York'.
  await initI18n('es');
  const city = 'New York';
  expect(formatCreateWhereSummary({ venueName: 'Copperline Green', city })).toBe(
    'Copperline Green · Nueva York',
  );
  // The venue's name already contains the city, so the city isn't added, and the name itself stays
  // untranslated. In the address below, the city is replaced by its translation instead.
  expect(formatCreateWhereSummary({ venueName: 'New York Public Library', city })).toBe(
    'New York Public Library',
  );
  expect(formatCreateWhereSelectedMeta({ venueAddress: '820 Park Pl, New York', city })).toBe(
    '820 Park Pl, Nueva York',
  );
  // Restores English, because the language is shared and later tests in this file would otherwise
  // get Spanish text.
  await initI18n('en');
});
