import { translatorFor, syncI18nLocaleResources } from '@i18n/i18n';

import { isValidIanaTimeZone } from '@/core/time/zones';

import {
  canonicalizePersistedDiscoveryCityKey,
  resolveBackendCityKey,
  resolveBackendCityKeyFromName,
  resolveDiscoveryQueryCityKeys,
} from './backendCityKeys';
import {
  BACKEND_CITY_KEY_ALIASES,
  CITY_NAME_BACKEND_ALIASES,
  LEGACY_BACKEND_CITY_KEY_ALIASES,
} from './cityAliases';
import { evaluateCityInventoryStatus } from './cityInventory';
import { resolveDiscoveryCityTimezone } from './cityTimeZone';
import { resolveKnownCountryCode } from './countryCodes';
import {
  isCountryLiveInApp,
  listMexicoRolloutPickerCities,
  resolveCountryRolloutPhase,
} from './countryRollout';
import {
  isDiscoveryMarketAuthoritativelyComingSoon,
  listFeaturedDiscoveryCities,
  listGlobalDiscoveryCities,
  listMatchdayDiscoveryCities,
  listMoreDiscoveryCities,
  normalizeBackendDiscoveryCityFromRow,
  SUPPORTED_DISCOVERY_CITIES,
} from './discoveryCities';
import { DEFAULT_DISCOVERY_CITY, ensureDiscoveryCityAnchor } from './discoveryCityAnchor';
import { WORLD_CUP_2026_HOST_CITY_KEYS } from './hostCityKeys';
import { localizeCityClusters, localizeStoredCityName } from './localizedCityNames';
import { getSupportedCityByBackendKey, listSupportedCities, SUPPORTED_CITIES } from './supportedCities';

describe('the registry', () => {
  it('is sound', () => {
    const keys = new Set(SUPPORTED_CITIES.map((city) => city.cityKey));
    expect(keys.size).toBe(SUPPORTED_CITIES.length);

    const flawed = SUPPORTED_CITIES.filter(
      ({ lat, lng, parentCityKey, timeZone }) =>
        !Number.isFinite(lat) ||
        !Number.isFinite(lng) ||
        (parentCityKey && !keys.has(parentCityKey)) ||
        !isValidIanaTimeZone(timeZone),
    );
    expect(flawed).toEqual([]);
    const hosts = SUPPORTED_CITIES.filter((city) => city.tier === 'world_cup_host');
    expect(hosts.map((city) => city.cityKey).toSorted()).toEqual(WORLD_CUP_2026_HOST_CITY_KEYS.toSorted());
  });

  it('has a city behind every alias, and finds every city again by its slug and its name', () => {
    const targets = [
      CITY_NAME_BACKEND_ALIASES,
      LEGACY_BACKEND_CITY_KEY_ALIASES,
      BACKEND_CITY_KEY_ALIASES,
    ].flatMap((table) => [...table.values()]);
    const lost = SUPPORTED_DISCOVERY_CITIES.filter(
      ({ cityKey, displayName, backendCityKey }) =>
        resolveBackendCityKey(cityKey) !== backendCityKey ||
        resolveBackendCityKeyFromName(displayName) !== backendCityKey,
    );

    expect(targets.filter((key) => !getSupportedCityByBackendKey(key))).toEqual([]);
    expect(lost).toEqual([]);
  });

  it('lists each launched city in exactly one picker list', () => {
    const listed = [
      listMatchdayDiscoveryCities,
      listFeaturedDiscoveryCities,
      listGlobalDiscoveryCities,
      listMoreDiscoveryCities,
    ].flatMap((list) => list());
    const launched = SUPPORTED_CITIES.filter((city) => city.tier !== 'future_city');

    expect(listed.map((city) => city.backendCityKey).sort()).toEqual(
      launched.map((city) => city.cityKey).sort(),
    );
  });

  it('keeps a future city closed, however much inventory it has', () => {
    const plenty = { watchPlaces: 99, futureEvents: 99, candidatePlaces: 99, mapPins: 99 };
    const statuses = (tier: 'future_city' | 'world_cup_host') =>
      new Set(listSupportedCities({ tier }).map((city) => evaluateCityInventoryStatus(city, plenty)));

    expect(statuses('future_city')).toEqual(new Set(['partial']));
    expect(statuses('world_cup_host')).toEqual(new Set(['ready']));
    expect(['honolulu', 'miami', 'nowhere'].map(isDiscoveryMarketAuthoritativelyComingSoon)).toEqual([
      true,
      false,
      false,
    ]);
  });

  it('accepts an unknown backend city only with a place and a known country', () => {
    const row = { cityKey: 'quito', displayName: 'Quito', lat: -0.18, lng: -78.47, country: 'Ecuador' };

    expect(normalizeBackendDiscoveryCityFromRow(row)).toMatchObject({
      countryCode: 'EC',
      source: 'community',
    });
    expect(normalizeBackendDiscoveryCityFromRow({ ...row, lat: 0, lng: 0 })).toBeNull();
    expect(normalizeBackendDiscoveryCityFromRow({ ...row, country: 'Atlantis' })).toBeNull();
    expect(normalizeBackendDiscoveryCityFromRow({ cityKey: 'miami', lat: 0, lng: 0 })?.cityKey).toBe(
      'miami-fl-us',
    );
  });
});

describe('keys and names', () => {
  it.each([
    ['San José, Costa Rica', 'san-jose-costa-rica'],
    ['San Jose, CA', 'san-jose'],
    ['Panama City, PA', 'panama-city'],
    ['Panama City, FL', undefined],
    ['Ciudad de México, México', 'mexico-city'],
    ['MONTREAL', 'montreal'],
    ['constructor', undefined],
    [' ', undefined],
  ])('reads the name %p as %p', (name, key) => {
    expect(resolveBackendCityKeyFromName(name)).toBe(key);
  });

  it.each([
    [{ cityKey: ' brooklyn ' }, { cityKey: 'brooklyn', backendCityKey: 'nyc-new-jersey' }],
    [{ cityKey: 'roma-norte' }, { cityKey: 'roma-norte', backendCityKey: 'mexico-city' }],
    [
      { cityKey: 'quer-taro-que-mx', cityName: 'Querétaro, México' },
      { cityKey: 'quer-taro-que-mx', backendCityKey: 'queretaro' },
    ],
    [{ cityKey: 'new-haven' }, { cityKey: 'new-haven', backendCityKey: null, unresolved: true }],
    [{}, { cityKey: null, backendCityKey: null }],
  ])('finds the query keys of %j', (choice, keys) => {
    expect(resolveDiscoveryQueryCityKeys(choice)).toEqual(keys);
  });

  it('never swaps a chosen city for the default one', () => {
    expect(ensureDiscoveryCityAnchor({ cityName: 'nyc' })).toEqual({
      ...DEFAULT_DISCOVERY_CITY,
      usedDefaultCity: false,
    });
    expect(ensureDiscoveryCityAnchor({ cityKey: 'new-haven' })).toMatchObject({
      cityName: 'New Haven',
      backendCityKey: '',
      unresolved: true,
    });
    expect(ensureDiscoveryCityAnchor({})).toMatchObject({ cityKey: '', usedDefaultCity: true });
  });

  it('renews retired keys only', () => {
    expect(['nyc_jersey', 'miami', 'paris-tx-us'].map(canonicalizePersistedDiscoveryCityKey)).toEqual([
      'new-york-ny-us',
      'miami',
      'paris-tx-us',
    ]);
  });

  it('gives every form of key a time zone', () => {
    expect(['Oakland', 'roma-norte', 'chicago-il-us', null].map(resolveDiscoveryCityTimezone)).toEqual([
      'America/Los_Angeles',
      'America/Mexico_City',
      'America/Chicago',
      'America/New_York',
    ]);
  });

  it('knows countries by name and by code', () => {
    expect(['  United   States ', 'us', 'Panamá', 'Deutschland', 'CN'].map(resolveKnownCountryCode)).toEqual([
      'US',
      'US',
      'PA',
      null,
      null,
    ]);
  });

  it('translates the clusters that have another name, and keeps the others identical', async () => {
    await syncI18nLocaleResources('es');
    const miami = { id: 'disc_miami', name: 'Miami' };

    const [london, sameMiami] = localizeCityClusters(
      [{ id: 'disc_london', name: 'London' }, miami],
      translatorFor('es'),
    );

    expect(london?.name).toBe('Londres');
    expect(sameMiami).toBe(miami);
  });

  it.each([
    ['New York', 'nyc-new-jersey', 'Nueva York'],
    ['New York', 'brooklyn', 'Nueva York'],
    ['New York', null, 'Nueva York'],
    ['Williamsburg', 'brooklyn', 'Williamsburg'],
    ['Paris', 'paris-tx-us', 'Paris'],
  ])('says %p, stored under %p, in Spanish as %p', async (name, cityKey, shown) => {
    await syncI18nLocaleResources('es');
    expect(localizeStoredCityName(name, cityKey, translatorFor('es'))).toBe(shown);
  });
});

it('opens countries by rollout phase', () => {
  expect([' US_CA ', 'ca', undefined].map(resolveCountryRolloutPhase)).toEqual(['us_ca', 'us', 'us']);
  expect([
    isCountryLiveInApp(' us '),
    isCountryLiveInApp('ca'),
    isCountryLiveInApp('mx', 'us_ca_mx'),
  ]).toEqual([true, false, true]);
  expect(listMexicoRolloutPickerCities()).toHaveLength(17);
});
