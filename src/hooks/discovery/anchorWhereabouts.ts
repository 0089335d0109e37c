import type { DiscoveryAnchor } from './useDiscoveryCityAnchor';

/** Where the member is and what they browse, as the rules for saying "near you" take it. */
export function readWhereabouts(anchor: DiscoveryAnchor) {
  return {
    deviceCoordinates: anchor.deviceCoordinates,
    physicalCityKey: anchor.physicalBackendCityKey,
    discoveryCityKey: anchor.backendCityKey,
    discoveryLat: anchor.lat,
    discoveryLng: anchor.lng,
  };
}
