import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';

import { buildAvailableIdentities } from '@/domain/professional/professionalIdentities';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { answerInTime } from '@/services/professional/answerInTime';
import { fetchBridgedOrganizerMemberships } from '@/services/professional/organizerMemberships';
import { fetchMyPromoterEntity } from '@/services/professional/promoterProfile';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/**
 * Keeps the list of whom the member can act as up to date, and answers what it is made of. A failed read leaves the
 * list, and the member's choice, alone.
 */
export function useHydrateActingIdentities(isEnabled = true) {
  const userId = useSessionOwnerId();
  const scope = isEnabled ? userId : null;
  const options = { isInView: useIsFocused() };
  const promoter = useScopedRead(
    scope,
    () => answerInTime(fetchMyPromoterEntity(), 'promoter_profile_timeout'),
    options,
  );
  const organizers = useScopedRead(
    scope,
    () => answerInTime(fetchBridgedOrganizerMemberships(), 'organizer_memberships_timeout'),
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
    /** What depends on whom the member can act as had better wait for it. */
    isAwaited: isUnknown && failed.length === 0,
    /** Given while that could not be found out. */
    retry: isUnknown && failed.length > 0 ? () => failed.forEach(({ reload }) => void reload()) : undefined,
  };
}
