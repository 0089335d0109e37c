import { useIsFocused } from 'expo-router';
import { useMemo } from 'react';

import { buildOrganizerPrivateDesk, selectOrganizerDeskIdentity } from '@/domain/professional/organizerDesk';
import { resolveOrganizerMode, snapshotForSelectedDesk } from '@/domain/professional/organizerMode';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchOrganizerDesk } from '@/services/professional/organizerDesk';
import { useActiveIdentity } from '@/stores/auth/useActingIdentityStore';

import { useHydrateActingIdentities } from './useHydrateActingIdentities';
import { useProfessionalClaims } from './useProfessionalClaims';

export type OrganizerModeModel = ReturnType<typeof useOrganizerMode>;

export function useOrganizerMode(isEnabled: boolean) {
  const { promoter, organizers } = useHydrateActingIdentities(isEnabled);
  const claims = useProfessionalClaims(isEnabled);
  const active = useActiveIdentity();
  const isKnown = isEnabled && promoter.data !== undefined && organizers.data !== undefined;

  const identity = useMemo(() => {
    const memberships = organizers.data?.bridged.map(({ membership, profile }) => ({
      ...profile,
      organizerId: membership.organizerId,
    }));
    return isKnown ? selectOrganizerDeskIdentity(active, promoter.data ?? null, memberships ?? []) : null;
  }, [active, isKnown, organizers.data, promoter.data]);

  const entityId = identity?.entityId ?? null;
  const desk = useScopedRead(entityId, () => fetchOrganizerDesk(entityId ?? ''), {
    isInView: useIsFocused(),
  });

  const pendingClaimCount = claims.data?.filter(({ status }) => status === 'pending').length ?? 0;
  const reads = [promoter, organizers, claims, desk];
  const hasFailed = reads.some(({ error }) => error !== undefined);
  const isLoading =
    isEnabled && !hasFailed && (!isKnown || !claims.data || (identity !== null && !desk.data));
  const { analytics, events } = desk.data ?? { analytics: null, events: null };

  return {
    identity,
    isLoading,
    hasFailed,
    reload: () => reads.forEach((read) => void read.reload()),
    pendingClaimCount,
    hasProfile: Boolean(promoter.data) || (organizers.data?.bridged.length ?? 0) > 0,
    data: desk.data,
    desk: desk.data
      ? buildOrganizerPrivateDesk(analytics, events && (analytics?.eventCount ?? events.length))
      : null,
    resolution: resolveOrganizerMode(
      snapshotForSelectedDesk({
        identity,
        pendingClaimCount,
        upcomingEventCount: desk.data?.upcomingEventCount ?? 0,
        followerCount: analytics?.followerCount ?? null,
      }),
    ),
  };
}
