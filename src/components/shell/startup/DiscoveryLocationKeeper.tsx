import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';

/**
 * Keeps the member's city up to date even if the home screen isn't shown. A screen that was opened from a link needs the
 * city for its theme.
 */
export function DiscoveryLocationKeeper() {
  useDiscoveryCityAnchor();
  return null;
}
