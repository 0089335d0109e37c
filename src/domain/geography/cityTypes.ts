import type { BoundingBox } from './boundingBox';

/** The backend's key of a city or metro: lower-case words joined by dashes. */
export type BackendCityKey = string;

export type CityTier = 'world_cup_host' | 'global_fan_city' | 'travel_city' | 'phase_1' | 'future_city';
export type CityInventoryStatus = 'unsupported' | 'empty' | 'partial' | 'ready';
export type CityMarketType = 'host_city' | 'metro_area' | 'fan_city' | 'travel_city';
export type DiscoveryMarketStatus = 'ready' | 'limited' | 'coming_soon';
export type DiscoveryCitySource = 'matchday_city' | 'featured' | 'global' | 'community';

export type DiscoveryMarket = {
  status: DiscoveryMarketStatus;
  upcomingPublicEvents: number;
  verifiedPublicSpotCount?: number;
  /** Empty when the market was never audited. */
  auditedAt: string;
};

export type SupportedCity = {
  cityKey: BackendCityKey;
  label: string;
  city: string;
  /** ISO 3166-1 alpha-2, upper case. */
  country: string;
  region?: string;
  lat: number;
  lng: number;
  bbox?: BoundingBox;
  timeZone: string;
  tier: CityTier;
  /** The metro to which this borough, suburb or neighbouring city belongs. */
  parentCityKey?: BackendCityKey;
  surface?: 'metro_child' | 'search_only';
  /** The globe doesn't show cities of the second phase. */
  catalogPhase?: 'phase_2';
  /** The onboarding slug, if it differs from the derived one. */
  onboardingCityKey?: string;
  featured: boolean;
  enabledInTravelMode: boolean;
  enabledInOnboarding: boolean;
  enabledInTicketmasterSync: boolean;
  market?: DiscoveryMarket;
};

/** A city's data for onboarding, the map and search. */
export type DiscoveryCity = {
  /** The onboarding slug, such as "miami-fl-us". */
  cityKey: string;
  backendCityKey: BackendCityKey;
  displayName: string;
  countryCode: string;
  regionCode?: string;
  center: { lat: number; lng: number };
  bbox?: { minLat: number; maxLat: number; minLng: number; maxLng: number };
  aliases: string[];
  source: DiscoveryCitySource;
  inventoryStatus: CityInventoryStatus;
  market: DiscoveryMarket;
};

export type CityReference = { cityKey?: string | null; cityName?: string | null };
