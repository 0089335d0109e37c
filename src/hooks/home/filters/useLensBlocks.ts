import { isPhysicallyNearDiscoveryAnchor } from '@/domain/geography/location/nearby';
import type { QuickLens } from '@/domain/home/filters/filterSelection';
import {
  resolveTravelQuickChoiceBlocks,
  type TravelQuickChoiceBlocks,
} from '@/domain/travel/travelDiscovery';
import { toProximityInput } from '@/hooks/discovery/proximityInput';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useTravelCalendarDay } from '@/hooks/travel/useTravelCalendarDay';
import { useProfileStore } from '@/stores/profile/useProfileStore';

type LensBlock = TravelQuickChoiceBlocks[keyof TravelQuickChoiceBlocks] | 'no_position';

export function useLensBlocks(anchor: DiscoveryAnchor): Record<QuickLens, LensBlock> {
  const destinationToday = useTravelCalendarDay(useProfileStore((state) => state.profile?.travelMode));
  const { nearMe, tonight } = resolveTravelQuickChoiceBlocks({
    travelActive: anchor.travelModeDiscoveryActive,
    destinationCityKey: anchor.backendCityKey,
    physicalCityKey: anchor.physicalBackendCityKey,
    dateWindow: anchor.dateWindow,
    destinationToday,
  });
  // The member may be close to the shown city although another city is the nearest. So compare the distance too.
  const isElsewhere =
    anchor.physicalBackendCityKey && !isPhysicallyNearDiscoveryAnchor(toProximityInput(anchor));
  const near = !anchor.deviceCoordinates ? 'no_position' : isElsewhere ? 'not_at_destination' : null;
  return { for_you: null, near_me: nearMe ?? near, tonight };
}
