import {
  resolveCityFromCoordinates,
  resolveCityFromCoordinatesSafe,
  resolveOnboardingAfterLocation,
} from './locationStep';

const chicago = resolveCityFromCoordinates({ latitude: 41.88, longitude: -87.63 });

it('suggests the nearest city, unless it is far away', () => {
  expect(resolveCityFromCoordinatesSafe({ latitude: 64.15, longitude: -21.94 })).toBeNull();
  expect(chicago).toMatchObject({ cityName: 'Chicago', source: 'gps' });
});

it.each([
  ['granted', chicago, 'miami', { action: 'continue_preview', city: chicago }],
  ['granted', null, 'miami', { action: 'continue_preview' }],
  ['granted', null, ' ', { action: 'force_choose_city', reason: 'resolve_failed' }],
  ['denied', chicago, 'miami', { action: 'continue_preview' }],
  ['denied', null, undefined, { action: 'force_choose_city', reason: 'no_city_without_grant' }],
] as const)(
  'asks for a city only if none is known (permission: %s, located city: %j, earlier choice: %j)',
  (permissionOutcome, resolvedCity, existingCityKey, decision) => {
    expect(resolveOnboardingAfterLocation({ permissionOutcome, resolvedCity, existingCityKey })).toEqual(
      decision,
    );
  },
);
