import type { LatLngTuple } from '@/domain/events/discoveryEvent';
import type { GlobePulseLevel, PulseLabel } from '@/domain/pulse/pulseLabels';

import { readLatLngTuple } from '../mapCoordinates';

export type HotArea = {
  id: string;
  name: string;
  pulseScore: number;
  pulseLabel: PulseLabel;
  eventCount: number;
  spotCount: number;
};

/** One marker for a country, a city, an area or a group of pins. */
export interface CityCluster {
  id: string;
  cityKey?: string;
  name: string;
  /** A code or a name, such as "US" or "United States". */
  country?: string;
  coordinates: LatLngTuple;
  eventCount: number;
  /** Absent counts as 0. */
  spotCount?: number;
  dominantCategory: string;

  pulseScore?: number;
  pulseLevel?: GlobePulseLevel;
  pulseActivityLabel?: string;
  rsvpCount?: number;
  liveCount?: number;
  /** Events that start within a day. */
  startsSoonCount?: number;
  trendingScore?: number;
  verifiedHappeningNowCount?: number;
  /** A supported city that is on the globe although it has no activity. */
  isCatalogCity?: boolean;
  /** Never empty when present. */
  hotAreas?: HotArea[];
}

/** A cluster of this type can also be a city. `isCountryCluster` tells countries and cities apart. */
export interface CountryCluster extends CityCluster {
  activeCityCount?: number;
  isAnchorCountry?: boolean;
  isSupportedMatchdayCountry?: boolean;
}

export interface CountryRollupCity {
  cityKey: string;
  cityName: string;
  eventCount: number;
  watchSpotCount: number;
  pulseScore: number | null;
}

export interface CountryRollup {
  countryCode: string;
  countryName: string;
  eventCount: number;
  watchSpotCount: number;
  liveCount: number;
  /** The backend adds up the scores of the country's cities. A roll-up made on the device has their highest score. */
  pulseScore: number | null;
  centroidLat: number;
  centroidLng: number;
  topCities: CountryRollupCity[];
}

export const CITY_CLUSTER_PREFIX = 'disc_';
export const COUNTRY_CLUSTER_PREFIX = 'country_';
export const AREA_CLUSTER_PREFIX = 'area_';
export const VIEWPORT_MAP_CLUSTER_PREFIX = 'viewport_cell_';

export function isCountryCluster({ id }: Pick<CityCluster, 'id'>): boolean {
  return id.startsWith(COUNTRY_CLUSTER_PREFIX);
}

export function isViewportMapClusterId(id: string): boolean {
  return id.startsWith(VIEWPORT_MAP_CLUSTER_PREFIX);
}

export function resolveClusterCityKey({ id, cityKey }: Pick<CityCluster, 'id' | 'cityKey'>): string {
  return (cityKey ?? (id.startsWith(CITY_CLUSTER_PREFIX) ? id.slice(CITY_CLUSTER_PREFIX.length) : id)).trim();
}

export function isValidCityCluster({ id, name, coordinates }: CityCluster): boolean {
  return Boolean(id && name && readLatLngTuple(coordinates));
}

export function filterValidCityClusters<Cluster extends CityCluster>(
  clusters: readonly Cluster[] | null | undefined,
): Cluster[] {
  return clusters?.filter(isValidCityCluster) ?? [];
}
