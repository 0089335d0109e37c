import { useEffect, useMemo, useState } from 'react';

import { SECOND_MS } from '@/core/time/durations';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { buildBecauseYouFollowEvents, buildForYouRailEvents } from '@/domain/home/feed/rails';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useJsonStableValue } from '@/hooks/ranking/useJsonStableValue';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useHasWaitedTooLong } from '@/hooks/reads/useHasWaitedTooLong';
import { useSuggestionDismissals } from '@/hooks/social/useSuggestionDismissals';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { useMyRsvpsStore } from '@/stores/events/useMyRsvpsStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

type Events = readonly DiscoveryEvent[];

/** How long the rails wait for the member's dismissals and RSVPs. Meanwhile, the feed reserves space for the rails. */
const PATIENCE_MS = 1.5 * SECOND_MS;

export interface RailRanking {
  weights: UserDiscoveryWeights;
  rankingSeed: string;
  now: Date;
  /** The part of a metro area whose events are listed first. */
  selectedAreaKey: string | null;
}

/**
 * The for-you rail leaves out events for which the member had already sent an RSVP when the page loaded. An event with a
 * later RSVP stays in place.
 */
function useRsvpsOnArrival(arrivedAt: Date) {
  const memberId = useConfirmedMemberId();
  const { answeredIds, hydrated, hydrate } = useMyRsvpsStore();
  useEffect(() => {
    if (memberId) void hydrate();
  }, [hydrate, memberId]);

  const isAwaited = Boolean(memberId) && !hydrated;
  const isSettled = useHasWaitedTooLong(isAwaited, PATIENCE_MS) || !isAwaited;
  const [held, setHeld] = useState({ arrivedAt: new Date(0), answeredIds });
  if (isSettled && held.arrivedAt !== arrivedAt) setHeld({ arrivedAt, answeredIds });
  return { answeredIds: held.answeredIds, isSettled };
}

function useDismissalsOnArrival() {
  const { dismissedKeys, hydrated } = useSuggestionDismissals();
  const isLineSlow = useHasWaitedTooLong(!hydrated, PATIENCE_MS);
  return { dismissedKeys, areDismissalsSettled: hydrated || isLineSlow };
}

export function useForYouEvents(candidates: Events, ranking: RailRanking) {
  const { now, selectedAreaKey } = ranking;
  const weights = usePersonalizedDiscoveryWeights(ranking.weights, candidates);
  const { dismissedKeys, areDismissalsSettled } = useDismissalsOnArrival();
  const { answeredIds, isSettled: areRsvpsSettled } = useRsvpsOnArrival(now);
  const isOnboardingKnown = useOnboardingStore((state) => state.hydrated);
  const isProfileAwaited = useProfileStore((state) => state.isLoading && !state.profile);
  const isReady = areDismissalsSettled && areRsvpsSettled && isOnboardingKnown && !isProfileAwaited;

  // Keep showing the rail if some of this data is loaded again later.
  const ownerId = useSessionOwnerId();
  const [shownTo, setShownTo] = useState<string | null>();
  if (isReady && shownTo !== ownerId) setShownTo(ownerId);

  const events = useMemo(() => {
    const answered = new Set(answeredIds);
    const news = candidates.filter(({ id, backendEventId }) => !answered.has(backendEventId ?? id));
    return buildForYouRailEvents(news, weights, { dismissedKeys, now, selectedAreaKey });
  }, [answeredIds, candidates, dismissedKeys, now, selectedAreaKey, weights]);
  return { events, hydrated: isReady || shownTo === ownerId };
}

export function useBecauseYouFollowEvents(candidates: Events, ranking: RailRanking) {
  const { follows: latestFollows, hydrated: areFollowsKnown, ensureHydrated } = useUserFollows();
  const follows = useJsonStableValue(latestFollows);
  const { dismissedKeys, areDismissalsSettled } = useDismissalsOnArrival();
  useEffect(() => void ensureHydrated(), [ensureHydrated]);

  return useMemo(() => {
    const matches = buildBecauseYouFollowEvents(candidates, follows, { ...ranking, dismissedKeys });
    return {
      events: matches.map(({ event }) => event),
      followedEntityNameByEventId: new Map(
        matches.map((match) => [match.event.id, match.followedEntityName]),
      ),
      hydrated: areFollowsKnown && areDismissalsSettled,
    };
  }, [areDismissalsSettled, areFollowsKnown, candidates, dismissedKeys, follows, ranking]);
}
