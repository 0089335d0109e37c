export type MarketCountry = { code: string; name: string; continentCode: string };

const COUNTRY_NAMES_BY_CONTINENT: Record<string, Record<string, string>> = {
  NA: {
    US: 'United States',
    CA: 'Canada',
    MX: 'Mexico',
    PA: 'Panama',
    CR: 'Costa Rica',
    GT: 'Guatemala',
    SV: 'El Salvador',
  },
  SA: { BR: 'Brazil', AR: 'Argentina', CO: 'Colombia', PE: 'Peru', CL: 'Chile' },
  EU: {
    GB: 'United Kingdom',
    ES: 'Spain',
    FR: 'France',
    DE: 'Germany',
    NL: 'Netherlands',
    PT: 'Portugal',
    IT: 'Italy',
  },
  AF: { NG: 'Nigeria', GH: 'Ghana', ZA: 'South Africa', KE: 'Kenya', EG: 'Egypt', MA: 'Morocco' },
  AS: {
    JP: 'Japan',
    KR: 'South Korea',
    SG: 'Singapore',
    TH: 'Thailand',
    PH: 'Philippines',
    AE: 'United Arab Emirates',
    IN: 'India',
    ID: 'Indonesia',
  },
  OC: { AU: 'Australia' },
};

export const MARKET_COUNTRIES: readonly MarketCountry[] = Object.entries(COUNTRY_NAMES_BY_CONTINENT).flatMap(
  ([continentCode, names]) => Object.entries(names).map(([code, name]) => ({ code, name, continentCode })),
);

const countryByCode = new Map(MARKET_COUNTRIES.map((country) => [country.code, country]));

export function getMarketCountry(code: string | null | undefined): MarketCountry | undefined {
  return countryByCode.get(code?.trim().toUpperCase() ?? '');
}
