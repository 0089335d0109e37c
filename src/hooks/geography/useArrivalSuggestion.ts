import { useEffect, useState } from 'react';

import { isCurrentSessionOwner } from '@/core/session/account';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import {
  addArrivalDismissal,
  type ArrivalDismissal,
  isDismissalPayload,
  resolveArrivalSuggestion,
} from '@/domain/geography/location/arrivalSuggestion';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useFreshFix } from './useFreshFix';

const DISMISSALS_KEY = 'oravine:arrival-suggestion:v1';

export interface BrowsingState {
  browsingKey: string | null | undefined;
  exploringElsewhere: boolean;
  /** The member chose the city of `browsingKey` themselves. */
  explicitExploration?: boolean;
}

type HeldDismissals = { owner: string; dismissals: ArrivalDismissal[]; at: number };

async function readDismissals(owner: string): Promise<HeldDismissals> {
  const stored = await readOwnedAsyncJson({
    key: DISMISSALS_KEY,
    fallback: null,
    isData: isDismissalPayload,
    feature: 'location',
    source: 'arrivalSuggestion',
  });
  return { owner, dismissals: stored ? [stored].flat() : [], at: Date.now() };
}

export function useArrivalSuggestion({
  browsingKey,
  exploringElsewhere,
  explicitExploration = false,
}: BrowsingState) {
  const owner = useSessionOwnerId();
  const homeKey = useProfileStore((state) => state.profile?.fanPassport.location.locationKey);
  const { travelMode } = useTravelMode();
  const permissionGranted = useDiscoveryContextStore((state) => state.physicalPermission === 'granted');
  const coordinates = useDiscoveryContextStore((state) => state.physicalCoordinates);
  const observedAt = useDiscoveryContextStore((state) => state.physicalUpdatedAt);
  const fresh = useFreshFix(observedAt);
  const [held, setHeld] = useState<HeldDismissals | null>(null);

  useEffect(() => {
    if (owner) void readDismissals(owner).then((read) => isCurrentSessionOwner(owner) && setHeld(read));
  }, [owner]);

  const suggestion =
    held?.owner === owner
      ? resolveArrivalSuggestion({
          homeKey,
          browsingKey,
          coordinates,
          permissionGranted,
          fresh,
          travelConfigured: travelMode?.isActive === true,
          exploringElsewhere,
          explicitExploration,
          dismissals: held.dismissals,
          now: Math.max(held.at, observedAt ?? 0),
        })
      : null;

  /** Returns false if the account has changed since the banner was shown. */
  function recordChoice(): boolean {
    if (!suggestion || !held || !isCurrentSessionOwner(held.owner)) return false;

    const at = Date.now();
    const dismissals = addArrivalDismissal(held.dismissals, { cityKey: suggestion.cityKey, at });
    setHeld({ ...held, dismissals, at });
    writeOwnedAsyncJson(DISMISSALS_KEY, dismissals, { expectedOwnerId: held.owner }).catch(() => undefined);
    return true;
  }

  return { suggestion, recordChoice };
}
