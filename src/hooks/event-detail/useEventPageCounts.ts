import { useState } from 'react';

import { resolveEventDecisionConfidence } from '@/domain/event-detail/admission';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { useEventSocialCounts } from '@/hooks/events/useEventSocialCounts';

/** Until new counts are loaded, returns those in `event`. The member's pending changes are always included. */
export function useEventPageCounts(event: EventDetail) {
  const { counts, hasResolvedCounts, loadFailed, isRefreshing, refresh } = useEventSocialCounts(
    event.backendEventId,
  );

  // When an RSVP is confirmed, its pending change is removed before the new counts arrive. Keep the old counts until
  // then, so that the number doesn't briefly drop.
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
    loadFailed: loadFailed && !hasResolvedCounts,
    hasResolvedCounts,
    goingCount: shown.goingCount + shown.companionCount,
  });
  return { counts: shown, confidence, isRefreshing, refresh };
}
