import { listNewGeocodedCities } from './citySearch';

test('a found place is left out if the list already has that town, whatever the provider calls it', () => {
  const london = { placeName: 'London', fullAddress: null };
  const found = [
    {
      ...london,
      displayName: 'London, Greater London, England, United Kingdom',
      countryCode: 'GB',
      lat: 51.5,
      lng: -0.13,
    },
    { ...london, displayName: 'London, Ontario, Canada', countryCode: 'CA', lat: 42.98, lng: -81.25 },
  ];
  expect(listNewGeocodedCities(found, [{ cityKey: 'london', cityName: 'London' }])).toMatchObject([
    { cityName: 'London, Ontario, Canada' },
  ]);
});
