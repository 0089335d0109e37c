import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { watchBursts } from '@/core/async/burst';
import { isUuid } from '@/core/text/uuid';
import {
  applyOptimisticReactionToggle,
  type ReactionsByComment,
  type ReactionSummary,
} from '@/domain/comments/reactions';
import { useForegroundRealtimeReconnect } from '@/hooks/shell/useForegroundRealtimeReconnect';
import {
  fetchCommentReactionAggregates,
  subscribeToCommentReactions,
  toggleCommentReaction,
} from '@/services/comments/commentReactions';

const CHANGE_DEBOUNCE_MS = 150;
/** Each change of the ids opens a new channel, so a lively chat's new comments share one. They have no reactions yet. */
const ARRIVALS_EVERY_MS = 10_000;
/** More at once are earlier comments, whose reactions are wanted now. */
const MOST_ARRIVALS = 20;
const LONGEST_WAIT_MS = 1000;
const NO_REACTIONS: ReactionsByComment = {};

type Snapshot = { viewerId: string | null; reactions: ReactionsByComment; hasError: boolean };

const countIds = (idList: string) => idList.split(',').length;

function useGatheredIds(idList: string) {
  const [gathered, setGathered] = useState(idList);
  const gatheredAt = useRef(0);
  const gather = useCallback(() => {
    gatheredAt.current = Date.now();
    setGathered(idList);
  }, [idList]);
  useEffect(() => {
    if (idList === gathered) return undefined;
    const isArrival = gathered !== '' && Math.abs(countIds(idList) - countIds(gathered)) <= MOST_ARRIVALS;
    const timer = setTimeout(gather, isArrival ? gatheredAt.current + ARRIVALS_EVERY_MS - Date.now() : 0);
    return () => clearTimeout(timer);
  }, [gather, gathered, idList]);
  return { gathered, gather };
}

/** The reactions to some comments, kept live. They stay on screen while a new comment's are read. */
export function useCommentReactions(commentIds: readonly string[], viewerId: string | null) {
  const { gathered: idList, gather } = useGatheredIds(commentIds.filter(isUuid).sort().join(','));
  const ids = useMemo(() => (idList ? idList.split(',') : []), [idList]);
  const foregroundReturns = useForegroundRealtimeReconnect();

  const [snapshot, setSnapshot] = useState<Snapshot>();
  const [settledToggles, setSettledToggles] = useState(0);
  const toggling = useRef(new Set<string>());
  const latestRead = useRef<symbol>(undefined);

  const refresh = useCallback(async () => {
    if (!viewerId || ids.length === 0 || toggling.current.size > 0) return;
    const ticket = (latestRead.current = Symbol());
    const result = await fetchCommentReactionAggregates(ids);
    if (latestRead.current !== ticket) return;

    setSnapshot((held) => {
      const shown = held?.viewerId === viewerId ? held.reactions : NO_REACTIONS;
      return { viewerId, reactions: result.ok ? result.data : shown, hasError: !result.ok };
    });
  }, [ids, viewerId]);

  useEffect(() => {
    void refresh();
  }, [refresh, foregroundReturns, settledToggles]);

  useEffect(() => {
    if (!viewerId || ids.length === 0) return undefined;
    const burst = watchBursts(() => void refresh(), CHANGE_DEBOUNCE_MS, LONGEST_WAIT_MS);
    const unsubscribe = subscribeToCommentReactions(ids, burst.touch);
    return () => {
      burst.cancel();
      unsubscribe();
    };
  }, [ids, viewerId, refresh]);

  const toggleReaction = useCallback(
    async (
      commentId: string,
      { reaction, reactedByMe }: ReactionSummary,
    ): Promise<'written' | 'failed' | 'unanswered' | 'ignored'> => {
      if (!viewerId || !isUuid(commentId)) return 'failed';
      if (toggling.current.has(commentId)) return 'ignored';
      const flip = () =>
        setSnapshot((held) =>
          held?.viewerId === viewerId
            ? {
                ...held,
                reactions: {
                  ...held.reactions,
                  [commentId]: applyOptimisticReactionToggle(held.reactions[commentId] ?? [], reaction),
                },
              }
            : held,
        );

      gather();
      toggling.current.add(commentId);
      latestRead.current = undefined;
      flip();
      const result = await toggleCommentReaction({ commentId, reaction, reactedByMe });
      toggling.current.delete(commentId);
      if (!result.ok) flip();
      setSettledToggles((count) => count + 1);
      if (result.ok) return 'written';
      return result.error.isUnanswered ? 'unanswered' : 'failed';
    },
    [gather, viewerId],
  );

  const current = snapshot?.viewerId === viewerId ? snapshot : undefined;
  return {
    reactionsByCommentId: current?.reactions ?? NO_REACTIONS,
    isLoading: !current && viewerId !== null && ids.length > 0,
    hasError: current?.hasError ?? false,
    toggleReaction,
    refresh,
  };
}
