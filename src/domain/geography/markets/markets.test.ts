import { placeMatchesMetroArea, resolveLocalArea } from './localAreas';
import { getMarketAreaByKey, getMarketAreaChildrenForRegion, resolveMarketArea } from './marketAreas';
import { isSameMarketCluster, resolveMarketClusterKey } from './marketClusters';
import { resolveMarketRegion } from './marketRegions';
import { resolveMetroFallbackBannerCopy } from './metroFallbackCopy';

it.each([
  ['Williamsburg, Brooklyn, New York', 'williamsburg'],
  ['Brooklyn, New York', 'brooklyn'],
  ['tacos en Coyoacán', 'coyoacan'],
  ['Valle de Guadalupe', 'valle-de-guadalupe'],
  ['Guadalupe, Nuevo León', 'guadalupe'],
  ['Nuevo León', undefined],
  ['León', 'leon'],
  ['things to do Miami', 'miami'],
  ['Sydney jazz', 'sydney'],
  ['près de Montréal', 'montreal'],
  ['Museum of Brooklyn', undefined],
  ['Taste of Chicago in Chicago', 'chicago'],
  ['  ', undefined],
])('resolves the search %p to the area %p', (text, areaKey) => {
  expect(resolveMarketArea(text, { searchQuery: true })?.areaKey).toBe(areaKey);
});

it('finds areas and regions by name or key', () => {
  expect(resolveMarketArea('Museum of Astoria')).toMatchObject({
    fullDisplayName: 'Astoria, Queens',
    isBorough: true,
    metroKey: 'nyc-new-jersey',
  });
  expect(getMarketAreaByKey('STATEN_ISLAND')).toMatchObject({
    areaKey: 'staten-island',
    parentDisplayName: null,
  });
  expect(getMarketAreaChildrenForRegion('nyc-new-jersey', 'ny')).toHaveLength(5);
  expect(
    ['in N.J.', 'new york state', 'New York'].map((text) => resolveMarketRegion(text)?.regionCode),
  ).toEqual(['NJ', 'NY', undefined]);
});

it.each([
  [{ cityKey: 'new-york-ny-us' }, 'nyc-new-jersey', 'metro_hub', 'nyc-new-jersey'],
  [{ cityKey: 'queens' }, 'queens', 'borough', 'nyc-new-jersey'],
  [{ cityKey: 'hoboken-nj-us' }, 'hoboken', 'suburb', 'nyc-new-jersey'],
  [{ cityName: 'Mission District, CA' }, 'mission-district', 'neighborhood', 'bay-area'],
  [{ cityName: 'San José, Costa Rica' }, 'san-jose-costa-rica', 'city', 'san-jose-costa-rica'],
  [{}, 'unknown', 'city', null],
])('resolves the local area of %j', (input, localAreaKey, localAreaType, metroKey) => {
  expect(resolveLocalArea(input)).toMatchObject({ localAreaKey, localAreaType, metroKey });
});

it('matches a neighbourhood with its whole metro, and has a fallback banner only for a part of a metro', () => {
  expect(placeMatchesMetroArea({ anchorCityKey: 'bushwick', placeCityName: 'Newark, NJ' })).toBe(true);
  expect(placeMatchesMetroArea({ anchorCityKey: 'bushwick', placeCityKey: 'philadelphia' })).toBe(false);
  expect(resolveMetroFallbackBannerCopy({ cityKey: 'wynwood' })).toBe('Showing nearby Miami activity.');
  expect(resolveMetroFallbackBannerCopy({ cityKey: 'miami' })).toBeNull();
});

it('keeps the boroughs of New York apart from New Jersey, although both are in one metro', () => {
  expect(['astoria', 'ironbound', 'nowhere'].map(resolveMarketClusterKey)).toEqual([
    'nyc-new-jersey::NY',
    'nyc-new-jersey::NJ',
    'nowhere::local',
  ]);
  expect(['bronx', 'newark', 'miami'].map((key) => isSameMarketCluster('brooklyn', key))).toEqual([
    true,
    false,
    false,
  ]);
});
