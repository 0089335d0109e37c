import { getDefaultDeviceTimeZone } from '@/core/time/zones';

import { deriveCityFromVenueResult, parseCityFromFormattedAddress } from './venueCity';
import { findVenueTimeZone, resolveVenueTimeZone } from './venueTimeZone';

test.each([
  [
    '5 Congress St, Portland, Maine 04101, United States',
    43.66,
    -70.26,
    'portland-maine-united-states',
    'New_York',
  ],
  ['5 Burnside St, Portland, Oregon 97209, United States', 45.52, -122.67, 'portland', 'Los_Angeles'],
  [
    '9 Elm St, Manchester, New Hampshire 03101, United States',
    42.99,
    -71.46,
    'manchester-new-hampshire-united-states',
    'New_York',
  ],
  ['2 Center St, Arlington, Texas 76010, United States', 32.74, -97.11, 'arlington', 'Chicago'],
  [
    '3 Avenida Central, San José, San José Province, Costa Rica',
    9.93,
    -84.08,
    'san-jose-costa-rica',
    'Costa_Rica',
  ],
])(
  'a venue at %s gets the city key and time zone of its own town',
  (fullAddress, lat, lng, cityKey, zone) => {
    const where = deriveCityFromVenueResult({ name: 'The Lantern', fullAddress, lat, lng });
    expect(where.cityKey).toBe(cityKey);
    expect(resolveVenueTimeZone({ ...where, venueLat: lat, venueLng: lng })).toBe(`America/${zone}`);
  },
);

test.each([
  ['Avenida Hidalgo 230, Centro, 44100 Guadalajara, Jalisco, Mexico', 'Guadalajara'],
  ['5 de Mayo 12, Centro, 06000 Mexico City, Mexico City, Mexico', 'Mexico City'],
  ['Av. Arnaud Fraiteur 15/23, 1050 Ixelles, Belgium', 'Ixelles'],
  ['Rua Augusta 1, 1100-053 Lisbon, Portugal', 'Lisbon'],
  ['Damrak 1, 1012 AB Amsterdam, Netherlands', 'Amsterdam'],
  ['Drottninggatan 1, 111 29 Stockholm, Sweden', 'Stockholm'],
  ['Times Square, New York, New York 10036, United States of America', 'New York'],
  ['290 Main Street, 100 Mile House, British Columbia V0K 2E0, Canada', '100 Mile House'],
])('the city of "%s" is "%s", without the postcode', (address, city) => {
  expect(parseCityFromFormattedAddress(address)).toBe(city);
});

test('an unknown town that was typed by hand uses the host’s time zone, and keeps it on another device', () => {
  expect(findVenueTimeZone({ cityKey: 'reno' })).toBeNull();
  expect(resolveVenueTimeZone({ cityKey: 'reno' })).toBe(getDefaultDeviceTimeZone());
  expect(resolveVenueTimeZone({ cityKey: 'reno', timeZone: 'Asia/Tokyo' })).toBe('Asia/Tokyo');
  expect(resolveVenueTimeZone({ cityKey: 'chicago', timeZone: 'Asia/Tokyo' })).toBe('America/Chicago');
});
