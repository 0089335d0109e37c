import { DEFAULT_DISCOVERY_CITY } from '@/domain/geography/discoveryCityAnchor';

/** The home cities that are always available, even without any events there. */
export const PROFILE_HOME_LOCATION_OPTIONS: readonly { cityKey: string; locationLabel: string }[] = [
  { cityKey: DEFAULT_DISCOVERY_CITY.cityKey, locationLabel: DEFAULT_DISCOVERY_CITY.cityName },
];
