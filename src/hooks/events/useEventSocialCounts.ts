import { useMemo, useRef } from 'react';

import { raceTimeout } from '@/core/async/timeout';
import { isUuid } from '@/core/text/uuid';
import { SECOND_MS } from '@/core/time/durations';
import type { EventSocialCounts } from '@/domain/events/social/eventSocialCounts';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { useContentShadow } from '@/hooks/social/useContentShadow';
import {
  EMPTY_EVENT_SOCIAL_COUNTS,
  fetchCachedEventSocialCounts,
} from '@/services/events/counts/eventSocialCounts';
import {
  applyShadowDelta,
  clearEngagementDeltas,
  type ContentShadow,
  getContentShadow,
  getContentShadowKey,
  isBeingChanged,
  untilChangesEnd,
} from '@/stores/social/contentShadow';

/** A request without an answer ends much later, and the page needs its counts before that. */
const MAX_WAIT_FOR_CHANGES_MS = 2 * SECOND_MS;

function withPendingChanges(counts: EventSocialCounts, shadow: ContentShadow | undefined): EventSocialCounts {
  return {
    ...counts,
    goingCount: applyShadowDelta(counts.goingCount, shadow, 'goingCountDelta'),
    interestedCount: applyShadowDelta(counts.interestedCount, shadow, 'maybeCountDelta'),
    likeCount: applyShadowDelta(counts.likeCount, shadow, 'likeCountDelta'),
    commentCount: applyShadowDelta(counts.commentCount, shadow, 'commentCountDelta'),
    repostCount: applyShadowDelta(counts.repostCount, shadow, 'repostCountDelta'),
  };
}

export function useEventSocialCounts(eventId?: string | null) {
  const backendId = isUuid(eventId) ? eventId : null;
  const shadowKey = backendId ? getContentShadowKey('event', backendId) : '';
  const shadow = useContentShadow(shadowKey);
  // Use cached counts only for the first read. After returning to the screen, the member expects new ones.
  const isReadAgain = useRef(false);

  const read = useScopedValue(
    backendId,
    async ({ isReload, isWanted, onBackgroundRefresh }) => {
      if (isBeingChanged(shadowKey))
        await raceTimeout(untilChangesEnd(shadowKey), MAX_WAIT_FOR_CHANGES_MS, () => undefined);
      const mayMissChanges = isBeingChanged(shadowKey);
      const changesSoFar = getContentShadow(shadowKey) ?? {};
      const forceRefresh = isReload || isReadAgain.current;
      isReadAgain.current = true;
      const answer = await fetchCachedEventSocialCounts(backendId ?? '', { forceRefresh });
      // New counts already include the member's own changes, so clear those. Cached counts may be older than the
      // changes, and a change that is still being sent may not be counted yet.
      if (isWanted() && !mayMissChanges && !answer.stale && !answer.cacheHit)
        clearEngagementDeltas(shadowKey, changesSoFar);
      // These counts may already include a change that is still being sent, which would then be counted twice.
      if (mayMissChanges || isBeingChanged(shadowKey))
        void untilChangesEnd(shadowKey).then(onBackgroundRefresh);
      return { counts: answer.data, isStale: answer.stale };
    },
    useWhileOpen(),
  );

  const baseCounts = read.value?.counts ?? EMPTY_EVENT_SOCIAL_COUNTS;
  return {
    counts: useMemo(() => withPendingChanges(baseCounts, shadow), [baseCounts, shadow]),
    baseCounts,
    isLoading: read.isLoading,
    hasResolvedCounts: read.value !== undefined,
    loadFailed: read.hasFailed || read.value?.isStale === true,
    isRefreshing: read.status === 'refreshing',
    refresh: read.reload,
  };
}
