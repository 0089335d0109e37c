import { useEffect, useMemo } from 'react';

import { buildFollowInterestSubjects } from '@/domain/following/interestSubjects';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { useWorldCupTeamPreferences } from '@/hooks/sports/useWorldCupTeamPreferences';
import type { FollowingScope } from '@/services/following/followingReads';

/** `followedSubjects` includes the teams that the viewer picked. */
export function useFollowingScope() {
  const viewerUserId = useSessionOwnerId();
  const anchor = useDiscoveryCityAnchor();
  const { follows, hydrated: hasFollows, ensureHydrated } = useUserFollows();
  const { primaryTeam, followedTeams, clubTeams } = useWorldCupTeamPreferences();
  useEffect(() => void ensureHydrated(), [ensureHydrated]);

  const followedSubjects = useMemo(
    () => buildFollowInterestSubjects({ userFollows: follows, primaryTeam, followedTeams, clubTeams }),
    [clubTeams, followedTeams, follows, primaryTeam],
  );

  const { cityName, travelModeDiscoveryActive: isTravel } = anchor;
  const { startDate, endDate } = anchor.dateWindow ?? {};
  const cityKey = anchor.backendCityKey ?? anchor.cityKey;
  const isKnown = anchor.hydrated && hasFollows;
  const scope = useMemo(
    (): FollowingScope | null =>
      viewerUserId && isKnown
        ? { viewerUserId, cityKey, cityName, isTravel, startDate, endDate, followedSubjects }
        : null,
    [cityKey, cityName, endDate, followedSubjects, isKnown, isTravel, startDate, viewerUserId],
  );

  return { scope, anchor, viewerUserId, follows, followedSubjects };
}
