/**
 * Holds the table of the sixteen host cities and looks them up by key. The city objects and the
 * type of valid keys both come from the same rows, so a change to a row reaches both.
 */
export interface WorldCupHostCity {
  cityKey: string;
  displayName: string;
  country: string;
  region: string;
}

/**
 * The order matters to searches that take the first fitting city, such as the one by region. "as
 * const" keeps the keys as literal types; without it WorldCupHostCityKey would be any string.
 */
const HOST_CITY_ROWS = [
  ['atlanta', 'Atlanta', 'US', 'Georgia'],
  ['bay-area', 'Bay Area', 'US', 'California'],
  ['boston', 'Boston', 'US', 'Massachusetts'],
  ['dallas', 'Dallas', 'US', 'Texas'],
  ['guadalajara', 'Guadalajara', 'MX', 'Jalisco'],
  ['houston', 'Houston', 'US', 'Texas'],
  ['kansas-city', 'Kansas City', 'US', 'Missouri/Kansas'],
  ['los-angeles', 'Los Angeles', 'US', 'California'],
  ['mexico-city', 'Mexico City', 'MX', 'CDMX'],
  ['miami', 'Miami', 'US', 'Florida'],
  ['monterrey', 'Monterrey', 'MX', 'Nuevo Leon'],
  ['nyc-new-jersey', 'NYC Metro', 'US', 'NY/NJ'],
  ['philadelphia', 'Philadelphia', 'US', 'Pennsylvania'],
  ['seattle', 'Seattle', 'US', 'Washington'],
  ['toronto', 'Toronto', 'CA', 'Ontario'],
  ['vancouver', 'Vancouver', 'CA', 'British Columbia'],
] as const;

export type WorldCupHostCityKey = (typeof HOST_CITY_ROWS)[number][0];

export const worldCupHostCities2026: readonly WorldCupHostCity[] = HOST_CITY_ROWS.map(
  ([cityKey, displayName, country, region]) => ({
    cityKey,
    displayName,
    country,
    region,
  }),
);

export function getWorldCupHostCity(cityKey: string | null | undefined): WorldCupHostCity | undefined {
  // Compares exactly: "dallas" is found, "Dallas" isn't. Callers with raw input have to normalise
  // it first.
  return worldCupHostCities2026.find((city) => city.cityKey === cityKey);
}

export function worldCupHostCityName(cityKey: WorldCupHostCityKey): string {
  // The lookup's type allows undefined, so the key stands in as the name.
  return getWorldCupHostCity(cityKey)?.displayName ?? cityKey;
}
