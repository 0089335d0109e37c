import { useState } from 'react';

import { resolveEventDecisionConfidence } from '@/domain/event-detail/admission';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { useEventSocialCounts } from '@/hooks/events/useEventSocialCounts';

/** The event's own counts until the fresh ones arrive, with the member's pending changes laid over both. */
export function useEventPageCounts(event: EventDetail) {
  const { counts, hasResolvedCounts, loadFailed, isRefreshing, refresh } = useEventSocialCounts(
    event.backendEventId,
  );

  // A confirmed answer drops its overlay before the new counts are in. Holding them spares a step back.
  const [settled, setSettled] = useState(counts);
  if (!isRefreshing && settled !== counts) setSettled(counts);

  const shown = hasResolvedCounts
    ? settled
    : {
        goingCount: event.goingCount + counts.goingCount,
        companionCount: 0,
        interestedCount: (event.interestedCount ?? 0) + counts.interestedCount,
        likeCount: (event.likeCount ?? 0) + counts.likeCount,
        commentCount: (event.commentCount ?? 0) + counts.commentCount,
        repostCount: (event.repostCount ?? 0) + counts.repostCount,
        viewCount: null,
      };
  const confidence = resolveEventDecisionConfidence({
    // Counts that could not be read again still say more than none.
    loadFailed: loadFailed && !hasResolvedCounts,
    hasResolvedCounts,
    goingCount: shown.goingCount + shown.companionCount,
  });
  return { counts: shown, confidence, isRefreshing, refresh };
}
