import type { BackendCityKey } from './cityTypes';
import { NEIGHBORHOODS } from './registry/neighborhoods';
import { NYC_NJ_METRO_KEY, resolveCatalogParentCityKey } from './supportedCities';

type AliasTable = ReadonlyMap<string, BackendCityKey>;

function toAliasTable(aliasesByCityKey: Record<BackendCityKey, readonly string[]>): AliasTable {
  return new Map(
    Object.entries(aliasesByCityKey).flatMap(([key, aliases]) =>
      aliases.map((alias) => [alias, key] as const),
    ),
  );
}

/** Other common names of a city, in lower case and without accents. */
export const CITY_NAME_BACKEND_ALIASES = toAliasTable({
  [NYC_NJ_METRO_KEY]: [
    'new york city',
    'nyc',
    'nyc metro',
    'nyc/jersey',
    'nyc / new jersey',
    'new york / new jersey',
    'nueva york',
    'nova york',
  ],
  bronx: ['the bronx'],
  philadelphia: ['philly', 'filadelfia'],
  dallas: ['dallas-fort worth', 'dfw'],
  'los-angeles': ['la'],
  'bay-area': ['san francisco bay area', 'sf bay area'],
  'san-francisco': ['sf'],
  'washington-dc': ['washington dc', 'washington d.c.', 'dc'],
  'las-vegas': ['vegas'],
  'new-orleans': ['nola'],
  'minneapolis-st-paul': ['twin cities', 'minneapolis-st. paul'],
  'saint-paul': ['st. paul', 'st paul'],
  'st-louis': ['st louis', 'saint louis'],
  'mexico-city': ['ciudad de mexico', 'cdmx', 'cidade do mexico'],
  'san-nicolas': ['san nicolas de los garza'],
  nezahualcoyotl: ['ciudad nezahualcoyotl'],
  rosarito: ['playas de rosarito', 'rosarito beach'],
  'los-cabos': ['cabo san lucas', 'san jose del cabo'],
  london: ['londres'],
  lisbon: ['lisboa'],
  rome: ['roma'],
  milan: ['milano'],
  'rio-de-janeiro': ['rio'],
  'panama-city': ['ciudad de panama'],
});

/** Keys from onboarding, older rows and earlier releases. They take priority over every other meaning of a key. */
export const LEGACY_BACKEND_CITY_KEY_ALIASES = toAliasTable({
  [NYC_NJ_METRO_KEY]: [
    'nyc',
    'nyc-metro',
    'nyc-jersey',
    'nyc_jersey',
    'new-york',
    'new-york-city',
    'new-york-ny-us',
  ],
  'san-diego': ['san-diego-ca', 'san-diego-ca-us'],
  'san-jose': ['san-jose-california'],
  'minneapolis-st-paul': ['twin-cities', 'twin-cities-metro'],
  'tampa-bay': ['tampa', 'tampa-fl-us'],
  'mexico-city': ['cdmx', 'ciudad-de-mexico'],
  rosarito: ['rosarito_baja_california_mx'],
});

/** Keys of neighbourhoods, and other spellings of a city's key. Rows with such a key belong to the city's market. */
export const BACKEND_CITY_KEY_ALIASES: AliasTable = new Map([
  ...NEIGHBORHOODS.map(({ key, cityKey }) => [key, resolveCatalogParentCityKey(cityKey) ?? cityKey] as const),
  ...toAliasTable({ 'san-diego': ['pacific-beach-san-diego', 'pb'], rome: ['roma-lazio', 'roma-rm'] }),
]);
