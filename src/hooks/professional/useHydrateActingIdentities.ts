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
    /** While true, wait before loading data that depends on the identities. */
    isAwaited: isUnknown && failed.length === 0,
    retry: isUnknown && failed.length > 0 ? () => failed.forEach(({ reload }) => void reload()) : undefined,
  };
}
