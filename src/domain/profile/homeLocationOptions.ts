import { DEFAULT_DISCOVERY_CITY } from '@/domain/geography/discoveryCityAnchor';

/** The homes that are always on offer, whatever is on in them. */
export const PROFILE_HOME_LOCATION_OPTIONS: readonly { cityKey: string; locationLabel: string }[] = [
  { cityKey: DEFAULT_DISCOVERY_CITY.cityKey, locationLabel: DEFAULT_DISCOVERY_CITY.cityName },
];
