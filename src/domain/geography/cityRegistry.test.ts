/*
 * Checks the city registry as data and then the functions that read it: keys, names, time zones,
 * countries, translations and the rollout. The first group compares whole tables with each other,
 * so a new city or alias is covered without a new case. The later groups pin single inputs, mostly
 * those where two places share a name or a key has several forms. The translation tests load
 * languages into shared i18n state, and the last of them switches the current language and back.
 */
import { initI18n, syncI18nLocaleResources, translatorFor } from '@i18n/i18n';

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
  SUPPORTED_DISCOVERY_CITIES,
} from './discoveryCities';
import { DEFAULT_DISCOVERY_CITY, ensureDiscoveryCityAnchor } from './discoveryCityAnchor';
import { WORLD_CUP_2026_HOST_CITY_KEYS } from './hostCityKeys';
import { localizeAddress, localizeStoredCityName } from './localizedCityNames';
import { getSupportedCityByBackendKey, SUPPORTED_CITIES } from './supportedCities';

describe('the registry', () => {
  it('has valid entries', () => {
    const keys = new Set(SUPPORTED_CITIES.map((city) => city.cityKey));
    // A duplicate key would make the set smaller than the list. The same set then serves to check
    // that each parent exists.
    expect(keys.size).toBe(SUPPORTED_CITIES.length);

    const flawed = SUPPORTED_CITIES.filter(
      ({ lat, lng, parentCityKey, timeZone }) =>
        !Number.isFinite(lat) ||
        !Number.isFinite(lng) ||
        (parentCityKey && !keys.has(parentCityKey)) ||
        !isValidIanaTimeZone(timeZone),
    );
    // Comparing the entries themselves, rather than their number, makes a failure print the flawed
    // cities.
    expect(flawed).toEqual([]);
    const hosts = SUPPORTED_CITIES.filter((city) => city.tier === 'world_cup_host');
    // The tier and the list of host keys must name the same cities, so a city added to only one of
    // them fails here. Sorting makes the order irrelevant.
    expect(hosts.map((city) => city.cityKey).toSorted()).toEqual(WORLD_CUP_2026_HOST_CITY_KEYS.toSorted());
  });

  it('resolves every alias to a city, and finds every city by its slug and its name', () => {
    const targets = [
      CITY_NAME_BACKEND_ALIASES,
      LEGACY_BACKEND_CITY_KEY_ALIASES,
      BACKEND_CITY_KEY_ALIASES,
    ].flatMap((table) => [...table.values()]);
    // A city is lost if its slug or its name leads to another city's key. This can happen when a
    // new alias equals an existing name, because aliases are looked up first.
    const lost = SUPPORTED_DISCOVERY_CITIES.filter(
      ({ cityKey, displayName, backendCityKey }) =>
        resolveBackendCityKey(cityKey) !== backendCityKey ||
        resolveBackendCityKeyFromName(displayName) !== backendCityKey,
    );

    // A key is a plain string to the compiler, so a misspelt alias target is only noticed here.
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

    // Duplicates are kept on purpose: a city in two lists fails just like a city in none.
    expect(listed.map((city) => city.backendCityKey).sort()).toEqual(
      launched.map((city) => city.cityKey).sort(),
    );
  });

  it('reports only a future city as coming soon', () => {
    // An unknown key isn't "coming soon", since nothing is planned for it in the registry.
    expect(['honolulu', 'miami', 'nowhere'].map(isDiscoveryMarketAuthoritativelyComingSoon)).toEqual([
      true,
      false,
      false,
    ]);
  });
});

describe('keys and names', () => {
  // The last segment decides between places of the same name: "PA" is read as Panama's country
  // code, while "FL" gives no city rather than the wrong one. "constructor" makes sure that no
  // inherited object property passes for a city.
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

  // An unknown key doesn't end the search: for Querétaro, the name finds the city while the given
  // key is returned unchanged. Only a choice that was made but not found is marked as unresolved,
  // so the empty choice has no such mark.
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

  it('never replaces a chosen city with the default one', () => {
    // The name leads to the same city as the default, yet the flag is false: it tells whether a
    // choice was missing, not which city resulted.
    expect(ensureDiscoveryCityAnchor({ cityName: 'nyc' })).toEqual({
      ...DEFAULT_DISCOVERY_CITY,
      usedDefaultCity: false,
    });
    // The unknown city keeps a readable name made from its key, and its empty backend key stops it
    // from passing for a known market.
    expect(ensureDiscoveryCityAnchor({ cityKey: 'new-haven' })).toMatchObject({
      cityName: 'New Haven',
      backendCityKey: '',
      unresolved: true,
    });
    expect(ensureDiscoveryCityAnchor({})).toMatchObject({ cityKey: '', usedDefaultCity: true });
  });

  it('replaces only retired keys', () => {
    // The first key goes through the legacy alias to "nyc-new-jersey" and from there to the
    // onboarding slug. "miami" is no legacy alias, so it isn't expanded to its slug.
    expect(['nyc_jersey', 'miami', 'paris-tx-us'].map(canonicalizePersistedDiscoveryCityKey)).toEqual([
      'new-york-ny-us',
      'miami',
      'paris-tx-us',
    ]);
  });

  it('finds a time zone for every form of key, and uses New York’s if there is no key', () => {
    // The four inputs are a capitalised key, a neighbourhood, an onboarding slug and no key at
    // all.
    expect(['Oakland', 'roma-norte', 'chicago-il-us', null].map(resolveDiscoveryCityTimezone)).toEqual([
      'America/Los_Angeles',
      'America/Mexico_City',
      'America/Chicago',
      'America/New_York',
    ]);
  });

  it('finds known countries by name and by code', () => {
    // Names are matched in the listed forms only, so "Deutschland" gives null. "CN" does too,
    // because a code counts only if the table has it.
    expect(['  United   States ', 'us', 'Panamá', 'Deutschland', 'CN'].map(resolveKnownCountryCode)).toEqual([
      'US',
      'US',
      'PA',
      null,
      null,
    ]);
  });

  // A name is translated only if it means the city of the stored key. "Williamsburg" stays
  // although its key belongs to New York's metro, and the Paris in Texas must not be taken for the
  // one in France.
  it.each([
    ['New York', 'nyc-new-jersey', 'Nueva York'],
    ['New York', 'brooklyn', 'Nueva York'],
    ['New York', null, 'Nueva York'],
    ['New York City', null, 'Nueva York'],
    ['NYC Metro', 'nyc-new-jersey', 'Nueva York'],
    ['Williamsburg', 'brooklyn', 'Williamsburg'],
    ['Paris', 'paris-tx-us', 'Paris'],
  ])('translates %p, stored under %p, to Spanish as %p', async (name, cityKey, shown) => {
    await syncI18nLocaleResources('es');
    const es = translatorFor('es');
    expect(localizeStoredCityName(name, cityKey, es)).toBe(shown);
    // The name at the end of an address must read the same as the name alone, with the street left
    // as it is.
    expect(localizeAddress(`837 Park Pl, ${name}`, cityKey, es)).toBe(`837 Park Pl, ${shown}`);
  });

  it("translates an address's country, but not a venue of that name", async () => {
    await syncI18nLocaleResources('es');
    const localize = (address: string) => localizeAddress(address, 'nyc-new-jersey', translatorFor('es'));
    // City and state are both translated, and the postcode after the state must not prevent that.
    expect(localize('29 Franklin St, New York, New York 10001, United States')).toBe(
      '29 Franklin St, Nueva York, Nueva York 10001, Estados Unidos',
    );
    // A text with a single part may be a venue's name, so it stays.
    expect(localize('Mexico')).toBe('Mexico');
  });

  it('shows "New York City" only in English', async () => {
    // Without a translator argument, the current language applies, which is why this test switches
    // it.
    expect(localizeStoredCityName('New York City', null)).toBe('New York City');
    await initI18n('fr');
    expect(localizeStoredCityName('New York City', null)).toBe('New York');
    // The language is shared, so it is set back for whatever runs next.
    await initI18n('en');
  });
});

it('reads the rollout phase, tells whether a country is live in it, and lists the cities for Mexico', () => {
  expect([' US_CA ', 'ca', undefined].map(resolveCountryRolloutPhase)).toEqual(['us_ca', 'us', 'us']);
  // The first two calls use the configured phase, so they hold only while that is 'us'. The third
  // passes its own.
  expect([
    isCountryLiveInApp(' us '),
    isCountryLiveInApp('ca'),
    isCountryLiveInApp('mx', 'us_ca_mx'),
  ]).toEqual([true, false, true]);
  // The three lists hold 5 + 3 + 9 keys. Keys without a city are dropped silently, so a smaller
  // number reveals a misspelt one.
  expect(listMexicoRolloutPickerCities()).toHaveLength(17);
});
