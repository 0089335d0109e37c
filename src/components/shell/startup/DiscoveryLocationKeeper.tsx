import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';

/**
 * Keeps the member's city up to date, even before the home screen is shown. A screen that was opened from a link then
 * has the city's theme.
 */
export function DiscoveryLocationKeeper() {
  useDiscoveryCityAnchor();
  return null;
}
