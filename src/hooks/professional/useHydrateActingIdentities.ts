import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';

import { withReadTimeout } from '@/core/backend/readTimeout';
import { buildAvailableIdentities } from '@/domain/professional/professionalIdentities';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchBridgedOrganizerMemberships } from '@/services/professional/organizerMemberships';
import { fetchMyPromoterEntity } from '@/services/professional/promoterProfile';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/**
 * Loads and updates the list of identities that the member can act as, and returns the reads that the list is made
 * from. If a read fails, the list and the member's choice stay as they are.
 */
export function useHydrateActingIdentities(isEnabled = true) {
  const userId = useSessionOwnerId();
  const scope = isEnabled ? userId : null;
  const options = { isInView: useIsFocused() };
  const promoter = useScopedRead(
    scope,
    () => withReadTimeout(fetchMyPromoterEntity(), 'promoter_profile_timeout'),
    options,
  );
  const organizers = useScopedRead(
    scope,
    () => withReadTimeout(fetchBridgedOrganizerMemberships(), 'organizer_memberships_timeout'),
    options,
  );
  const displayName = useProfileStore(({ profile }) => profile?.fanPassport.displayName);
  const setAvailableIdentities = useActingIdentityStore((store) => store.setAvailableIdentities);
  const areKnown = useActingIdentityStore((store) => store.areKnown);
  const failed = [promoter, organizers].filter(({ status }) => status === 'failed');
  const isKnown = promoter.status === 'ready' && organizers.status === 'ready';
  const own = promoter.data ?? null;
  const bridged = organizers.data?.bridged;

  useEffect(() => {
    if (isKnown && bridged) setAvailableIdentities(buildAvailableIdentities(own, bridged), displayName);
  }, [isKnown, own, bridged, displayName, setAvailableIdentities]);

  const isUnknown = scope !== null && !areKnown;
  return {
    promoter,
    organizers,
    /** True until the identities are known. Wait for this before loading data that depends on them. */
    isAwaited: isUnknown && failed.length === 0,
    /** Set only if the identities couldn't be loaded. */
    retry: isUnknown && failed.length > 0 ? () => failed.forEach(({ reload }) => void reload()) : undefined,
  };
}
