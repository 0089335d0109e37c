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
const LONGEST_WAIT_MS = 1000;
const NO_REACTIONS: ReactionsByComment = {};

type Snapshot = { viewerId: string | null; reactions: ReactionsByComment; hasError: boolean };

/** The reactions to some comments, kept live. They stay on screen while a new comment's are read. */
export function useCommentReactions(commentIds: readonly string[], viewerId: string | null) {
  const idList = commentIds.filter(isUuid).sort().join(',');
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
    [viewerId],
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
