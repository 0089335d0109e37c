import { NYC_NJ_METRO_KEY } from '../supportedCities';

export type MarketRegion = {
  regionCode: string;
  displayName: string;
  countryCode: string;
  metroKey: string;
  pattern: RegExp;
};

export const MARKET_REGIONS: readonly MarketRegion[] = [
  {
    regionCode: 'NJ',
    displayName: 'New Jersey',
    countryCode: 'US',
    metroKey: NYC_NJ_METRO_KEY,
    pattern: /\b(?:new\s+jersey|n\.?j)\b/i,
  },
  // Without the word "state", "New York" means the city.
  {
    regionCode: 'NY',
    displayName: 'New York',
    countryCode: 'US',
    metroKey: NYC_NJ_METRO_KEY,
    pattern: /\b(?:new\s+york|n\.?y\.?)\s+state\b/i,
  },
];

export function resolveMarketRegion(text: string | null | undefined): MarketRegion | null {
  return MARKET_REGIONS.find((region) => region.pattern.test(text ?? '')) ?? null;
}

export function getMarketRegionDisplayName(regionCode: string | null | undefined): string | undefined {
  const code = regionCode?.trim().toUpperCase();
  return MARKET_REGIONS.find((region) => region.regionCode === code)?.displayName;
}
