import { initI18n } from '@i18n/i18n';

import { NYC_BOROUGH_KEYS } from '@/domain/geography/markets/marketTables';
import { NYC_NJ_METRO_KEY, SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

import {
  curatedDirectoryCities,
  curatedDirectoryCountries,
  curatedDirectoryNeighborhoodsForLocality,
  curatedDirectoryRegionsForCountry,
  resolveCuratedDirectoryInitialView,
} from './directory';
import { CDMX_VISITOR_GUIDE } from './visitorGuide';

test('every supported city can be reached through its country and region', () => {
  const reached = curatedDirectoryCountries((code) => code).flatMap(({ id: country }) => {
    const regions = curatedDirectoryRegionsForCountry(country);
    const views = regions.length > 0 ? regions.map(({ id }) => id) : [null];
    return views.flatMap((region) => curatedDirectoryCities(country, region)).flatMap(({ areas }) => areas);
  });
  const ids = new Set(reached.map(({ id }) => id));
  expect(SUPPORTED_CITIES.filter(({ cityKey }) => !ids.has(cityKey))).toEqual([]);
});

test.each([
  ['brooklyn', { country: 'US', region: 'NY', cityId: 'new-york-city' }],
  ['nyc-new-jersey', { country: 'US', region: 'NY', cityId: 'new-york-city' }],
  ['hoboken', { country: 'US', region: 'NJ', cityId: 'north-jersey' }],
  ['zapopan', { country: 'MX', region: 'JAL', cityId: 'guadalajara' }],
  ['london', { country: 'GB', region: null, cityId: 'london' }],
  ['atlantis', { country: 'US', region: null, cityId: null }],
])('the directory for %s opens at %j', (cityKey, view) => {
  expect(resolveCuratedDirectoryInitialView(cityKey)).toEqual(view);
});

test('every neighbourhood in the visitor guide to Mexico City can be selected', () => {
  const ids = curatedDirectoryNeighborhoodsForLocality('mexico-city').map(({ id }) => id);
  expect(ids).toEqual(
    expect.arrayContaining(CDMX_VISITOR_GUIDE.flatMap((item) => item.neighborhoodId ?? [])),
  );
});

test("New York City includes its metro's guides and its boroughs, and the guides to the whole region come last", () => {
  const groups = curatedDirectoryCities('US', 'NY');
  expect(groups.map(({ id }) => id)).toEqual(['buffalo', 'new-york-city', 'nyc-regional-collections']);
  expect(groups[1]?.areas.map(({ id }) => id)).toEqual([NYC_NJ_METRO_KEY, ...NYC_BOROUGH_KEYS]);
  expect(groups[1]?.areas[1]?.neighborhoods.length).toBeGreaterThan(0);
});

test('places have their names in the reader’s language', async () => {
  await initI18n('es');
  expect(curatedDirectoryRegionsForCountry('US').map(({ label }) => label)).toContain('Carolina del Norte');
  expect(curatedDirectoryCities('US', 'NY').map(({ label }) => label)).toEqual([
    'Buffalo',
    'Ciudad de Nueva York',
    'Nueva York y Nueva Jersey',
  ]);
  await initI18n('fr');
  const mexico = resolveCuratedDirectoryInitialView('mexico-city');
  expect(curatedDirectoryCities('MX', mexico.region).map(({ label }) => label)).toEqual(['Mexico']);
  await initI18n('en');
});
