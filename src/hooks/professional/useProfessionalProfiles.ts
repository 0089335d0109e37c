import { useIsFocused } from 'expo-router';

import { withReadTimeout } from '@/core/backend/readTimeout';
import { uniqueBy } from '@/core/values/lists';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMyOwnedProfiles, type OwnedProfile } from '@/services/professional/ownedProfiles';

import { useHydrateActingIdentities } from './useHydrateActingIdentities';
import { useProfessionalClaims } from './useProfessionalClaims';

/** A profile that the member owns or works for. */
export type RunProfile = OwnedProfile & { isOwn: boolean };

export function useProfessionalProfiles() {
  const userId = useSessionOwnerId();
  const { promoter, organizers } = useHydrateActingIdentities();
  const claims = useProfessionalClaims();
  const owned = useScopedRead(
    userId,
    () => withReadTimeout(fetchMyOwnedProfiles(), 'owned_profiles_timeout'),
    {
      isInView: useIsFocused(),
    },
  );

  const reads = [promoter, organizers, claims, owned];
  const managed = organizers.data?.bridged.map(
    ({ profile: { entityId, entityType, name, isVerified } }): RunProfile => ({
      entityId,
      entityType,
      name,
      isVerified,
      cityName: null,
      isCurator: false,
      isOwn: false,
    }),
  );
  const own = owned.data?.map((profile): RunProfile => ({ ...profile, isOwn: true }));
  return {
    profiles:
      own || managed ? uniqueBy([...(own ?? []), ...(managed ?? [])], ({ entityId }) => entityId) : undefined,
    claims: claims.data,
    hasPromoter: promoter.status === 'ready' ? promoter.data !== null : undefined,
    isLoading: reads.some(({ isLoading }) => isLoading),
    hasFailed: reads.some(({ error }) => error !== undefined),
    reload: () => reads.forEach((read) => void read.reload()),
  };
}
