import type { DiscoveryAnchor } from './useDiscoveryCityAnchor';

/** Returns where the member is and which place they are exploring, in the form that the "near you" rules need. */
export function toProximityInput(anchor: DiscoveryAnchor) {
  return {
    deviceCoordinates: anchor.deviceCoordinates,
    physicalCityKey: anchor.physicalBackendCityKey,
    discoveryCityKey: anchor.backendCityKey,
    discoveryLat: anchor.lat,
    discoveryLng: anchor.lng,
  };
}
