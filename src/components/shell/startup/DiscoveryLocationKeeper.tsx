import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';

/** Keeps the member's city committed, so that a screen opened by a link wears its edition before home was shown. */
export function DiscoveryLocationKeeper() {
  useDiscoveryCityAnchor();
  return null;
}
