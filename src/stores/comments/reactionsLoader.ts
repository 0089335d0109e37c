import { createStore } from 'zustand';

import { t } from '@i18n/i18n';

import { createDebounce } from '@/core/async/debounce';
import { describeFailure } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';
import { keepSame } from '@/core/values/edits';
import type { CommentTarget } from '@/domain/comments/comment';
import {
  applyOptimisticReactionToggle,
  type ReactionsByComment,
  type ReactionSummary,
} from '@/domain/comments/reactions';
import { subscribeToCommentReactions } from '@/services/comments/commentFeed';
import { fetchCommentReactionAggregates, toggleCommentReaction } from '@/services/comments/commentReactions';

const CHANGE_DEBOUNCE_MS = 150;
const LONGEST_WAIT_MS = SECOND_MS;

export function createReactionsLoader(target: CommentTarget) {
  const store = createStore<{ reactions: ReactionsByComment }>()(() => ({ reactions: {} }));
  let shown: readonly string[] = [];
  const known = new Set<string>();
  const outdated = new Set<string>();
  const toggling = new Set<string>();
  let isReading = false;

  async function read(): Promise<void> {
    if (isReading || outdated.size === 0) return;
    isReading = true;
    const ids = [...outdated];
    outdated.clear();
    const result = await fetchCommentReactionAggregates(ids);
    isReading = false;
    if (!result.ok) return ids.forEach((id) => outdated.add(id));

    // Skip comments whose reactions have changed since the request was sent.
    const current = ids.filter((id) => !outdated.has(id) && !toggling.has(id));
    store.setState(({ reactions }) => {
      const fresh = current.map((id) => [id, keepSame(reactions[id], result.data[id] ?? [])]);
      return { reactions: { ...reactions, ...Object.fromEntries(fresh) } };
    });
    return read();
  }
  const debounce = createDebounce(() => void read(), CHANGE_DEBOUNCE_MS, LONGEST_WAIT_MS);

  function readAgain(ids: Iterable<string>): void {
    for (const id of ids) outdated.add(id);
    debounce.touch();
  }
  const readAll = () => readAgain(shown);

  return {
    store,
    readAll,

    show(commentIds: readonly string[]): void {
      shown = commentIds;
      for (const id of shown) {
        if (!known.has(id)) outdated.add(id);
        known.add(id);
      }
      void read();
    },

    listen(): () => void {
      const stops = [
        subscribeToCommentReactions(target, {
          onReaction: (id) => readAgain([id]),
          onNewComment: (id) => void known.add(id),
          onListening: readAll,
        }),
        debounce.cancel,
      ];
      return () => stops.forEach((stop) => stop());
    },

    async toggle(
      commentId: string,
      { reaction, reactedByMe }: ReactionSummary,
    ): Promise<'written' | 'ignored' | { failure: string }> {
      if (toggling.has(commentId)) return 'ignored';
      const flip = () =>
        store.setState(({ reactions }) => ({
          reactions: {
            ...reactions,
            [commentId]: applyOptimisticReactionToggle(reactions[commentId] ?? [], reaction),
          },
        }));

      toggling.add(commentId);
      flip();
      const result = await toggleCommentReaction({ commentId, reaction, reactedByMe });
      toggling.delete(commentId);
      if (!result.ok) flip();
      readAgain([commentId]);
      return result.ok ? 'written' : { failure: describeFailure(t('comments.reactionFailed'), result.error) };
    },
  };
}
