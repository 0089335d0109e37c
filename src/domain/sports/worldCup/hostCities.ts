/**
 * Holds the World Cup host cities as compact rows and turns them into objects once, at load. The
 * rows are `as const`, so the key type is derived from them and grows with each new row. A lookup
 * by key gives undefined for an unknown or missing key, and the name function builds on that
 * lookup.
 */
export interface WorldCupHostCity {
  cityKey: string;
  displayName: string;
  country: string;
  region: string;
  /** How many venues the map is meant to reach in the city. */
  expectedMapTarget: number;
  /**
   * In the rows below, tier A goes with a target of 100, B with 75 and C with 50.
   */
  coverageTier: 'A' | 'B' | 'C';
}

/**
 * The columns must keep the order in which the `map` below destructures them. The rows are sorted
 * by key, and code that slices the list, such as the home rail, sees that order.
 */
const HOST_CITY_ROWS = [
  ['atlanta', 'Atlanta', 'US', 'Georgia', 75, 'B'],
  ['bay-area', 'Bay Area', 'US', 'California', 75, 'B'],
  ['boston', 'Boston', 'US', 'Massachusetts', 50, 'C'],
  ['dallas', 'Dallas', 'US', 'Texas', 100, 'A'],
  ['guadalajara', 'Guadalajara', 'MX', 'Jalisco', 50, 'C'],
  ['houston', 'Houston', 'US', 'Texas', 75, 'B'],
  ['kansas-city', 'Kansas City', 'US', 'Missouri/Kansas', 50, 'C'],
  ['los-angeles', 'Los Angeles', 'US', 'California', 100, 'A'],
  ['mexico-city', 'Mexico City', 'MX', 'CDMX', 100, 'A'],
  ['miami', 'Miami', 'US', 'Florida', 100, 'A'],
  ['monterrey', 'Monterrey', 'MX', 'Nuevo Leon', 50, 'C'],
  ['nyc-new-jersey', 'NYC Metro', 'US', 'NY/NJ', 100, 'A'],
  ['philadelphia', 'Philadelphia', 'US', 'Pennsylvania', 75, 'B'],
  ['seattle', 'Seattle', 'US', 'Washington', 75, 'B'],
  ['toronto', 'Toronto', 'CA', 'Ontario', 100, 'A'],
  ['vancouver', 'Vancouver', 'CA', 'British Columbia', 75, 'B'],
] as const;

export type WorldCupHostCityKey = (typeof HOST_CITY_ROWS)[number][0];

export const worldCupHostCities2026: readonly WorldCupHostCity[] = HOST_CITY_ROWS.map(
  ([cityKey, displayName, country, region, expectedMapTarget, coverageTier]) => ({
    cityKey,
    displayName,
    country,
    region,
    expectedMapTarget,
    coverageTier,
  }),
);

export function getWorldCupHostCity(cityKey: string | null | undefined): WorldCupHostCity | undefined {
  return worldCupHostCities2026.find((city) => city.cityKey === cityKey);
}

export function worldCupHostCityName(cityKey: WorldCupHostCityKey): string {
  // The key type admits only keys from the rows, so the fallback is there because `find` may
  // return undefined as far as the compiler knows.
  return getWorldCupHostCity(cityKey)?.displayName ?? cityKey;
}
