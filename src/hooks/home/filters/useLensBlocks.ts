import { isPhysicallyNearDiscoveryAnchor } from '@/domain/geography/location/nearby';
import type { QuickLens } from '@/domain/home/filters/filterSelection';
import {
  resolveTravelQuickChoiceBlocks,
  type TravelQuickChoiceBlocks,
} from '@/domain/travel/travelDiscovery';
import { readWhereabouts } from '@/hooks/discovery/anchorWhereabouts';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useTravelCalendarDay } from '@/hooks/travel/useTravelCalendarDay';
import { useProfileStore } from '@/stores/profile/useProfileStore';

type LensBlock = TravelQuickChoiceBlocks[keyof TravelQuickChoiceBlocks] | 'no_position';

/** Why each lens cannot be chosen right now; null for one that can. */
export function useLensBlocks(anchor: DiscoveryAnchor): Record<QuickLens, LensBlock> {
  const destinationToday = useTravelCalendarDay(useProfileStore((state) => state.profile?.travelMode));
  const { nearMe, tonight } = resolveTravelQuickChoiceBlocks({
    travelActive: anchor.travelModeDiscoveryActive,
    destinationCityKey: anchor.backendCityKey,
    physicalCityKey: anchor.physicalBackendCityKey,
    dateWindow: anchor.dateWindow,
    destinationToday,
  });
  // Where the member is may still be unknown to the city registry, though their position is not.
  const isElsewhere =
    anchor.physicalBackendCityKey && !isPhysicallyNearDiscoveryAnchor(readWhereabouts(anchor));
  const near = !anchor.deviceCoordinates ? 'no_position' : isElsewhere ? 'not_at_destination' : null;
  return { for_you: null, near_me: nearMe ?? near, tonight };
}
