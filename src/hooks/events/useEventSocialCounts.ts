import { useCallback, useEffect, useMemo, useState } from 'react';

import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import type { EventSocialCounts } from '@/domain/events/social/eventSocialCounts';
import { useContentShadow } from '@/hooks/social/useContentShadow';
import {
  EMPTY_EVENT_SOCIAL_COUNTS,
  fetchCachedEventSocialCounts,
} from '@/services/events/counts/eventSocialCounts';
import {
  applyShadowDelta,
  clearEngagementDeltas,
  getContentShadow,
  getContentShadowKey,
  type ContentShadow,
} from '@/stores/social/contentShadow';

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

/** An event's counts, with the member's own pending changes laid over them. */
export function useEventSocialCounts(eventId?: string | null) {
  const viewerId = useAuthSessionStore(resolveAuthSessionUserIdFromStore);
  const backendId = isUuid(eventId) ? eventId : null;
  const scope = `${eventId ?? ''}:${viewerId ?? 'guest'}`;
  const shadow = useContentShadow(backendId ? getContentShadowKey('event', backendId) : '');

  const [loaded, setLoaded] = useState<{ scope: string; counts: EventSocialCounts }>();
  const [settled, setSettled] = useState<{ scope: string; refreshes: number; failed: boolean }>();
  const [refreshes, setRefreshes] = useState(0);

  useEffect(() => {
    if (!backendId) return undefined;
    let isCurrent = true;
    const shadowKey = getContentShadowKey('event', backendId);
    const changesSoFar = getContentShadow(shadowKey) ?? {};

    fetchCachedEventSocialCounts(backendId, { forceRefresh: refreshes > 0 }).then(
      ({ data, stale, cacheHit }) => {
        if (!isCurrent) return;
        setLoaded({ scope, counts: data });
        setSettled({ scope, refreshes, failed: stale });
        // Counts just read hold the member's own changes; cached ones may be older than those.
        if (!stale && !cacheHit) clearEngagementDeltas(shadowKey, changesSoFar);
      },
      () => {
        if (isCurrent) setSettled({ scope, refreshes, failed: true });
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [backendId, scope, refreshes]);

  const hasResolvedCounts = loaded?.scope === scope;
  const hasSettled = settled?.scope === scope && settled.refreshes === refreshes;
  const isLoading = backendId !== null && !hasSettled;
  const baseCounts = hasResolvedCounts ? loaded.counts : EMPTY_EVENT_SOCIAL_COUNTS;

  return {
    counts: useMemo(() => withPendingChanges(baseCounts, shadow), [baseCounts, shadow]),
    baseCounts,
    isLoading,
    hasResolvedCounts,
    loadFailed: hasSettled && settled.failed,
    isRefreshing: hasResolvedCounts && isLoading,
    refresh: useCallback(() => setRefreshes((count) => count + 1), []),
  };
}
