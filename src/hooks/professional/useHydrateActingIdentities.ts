import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';

import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { buildAvailableIdentities, type EntityIdentity } from '@/domain/professional/professionalIdentities';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchBridgedOrganizerMemberships } from '@/services/professional/organizerMemberships';
import { fetchMyPromoterEntity } from '@/services/professional/promoterProfile';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

async function readIdentities(): Promise<BackendResult<EntityIdentity[]>> {
  const [promoter, memberships] = await Promise.all([
    fetchMyPromoterEntity(),
    fetchBridgedOrganizerMemberships(),
  ]);
  if (!promoter.ok) return promoter;
  if (!memberships.ok) return memberships;
  return createBackendSuccess(buildAvailableIdentities(promoter.data, memberships.data.bridged));
}

/** Keeps the list of whom the member can act as up to date. A failed read leaves it, and their choice, alone. */
export function useHydrateActingIdentities(): void {
  const userId = useSessionOwnerId();
  const { data: identities } = useScopedRead(userId, readIdentities, { isInView: useIsFocused() });
  const displayName = useProfileStore(({ profile }) => profile?.fanPassport.displayName);
  const setAvailableIdentities = useActingIdentityStore((store) => store.setAvailableIdentities);

  useEffect(() => {
    if (identities) setAvailableIdentities(identities, displayName);
  }, [identities, displayName, setAvailableIdentities]);
}
