import type { DiscoveryAnchor } from './useDiscoveryCityAnchor';

export function toProximityInput(anchor: DiscoveryAnchor) {
  return {
    deviceCoordinates: anchor.deviceCoordinates,
    physicalCityKey: anchor.physicalBackendCityKey,
    discoveryCityKey: anchor.backendCityKey,
    discoveryLat: anchor.lat,
    discoveryLng: anchor.lng,
  };
}
