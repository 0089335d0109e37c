import { groupBy } from '@/core/values/lists';

export const COMMON_COMMENT_REACTIONS: readonly string[] = ['🔥', '👏', '😂', '🙌', '❤️'];

export type ReactionSummary = { reaction: string; count: number; reactedByMe: boolean };
export type ReactionCount = ReactionSummary & { commentId: string };
export type ReactionsByComment = Readonly<Record<string, readonly ReactionSummary[]>>;

function position(reaction: string): number {
  const index = COMMON_COMMENT_REACTIONS.indexOf(reaction);
  return index < 0 ? COMMON_COMMENT_REACTIONS.length : index;
}

export function aggregateCommentReactions(counts: readonly ReactionCount[]): ReactionsByComment {
  const ordered = [...counts].sort(
    (a, b) => position(a.reaction) - position(b.reaction) || b.count - a.count,
  );
  return Object.fromEntries(
    Array.from(
      groupBy(ordered, (summary) => summary.commentId),
      ([commentId, summaries]) => [
        commentId,
        summaries.map(({ reaction, count, reactedByMe }) => ({ reaction, count, reactedByMe })),
      ],
    ),
  );
}

export function applyOptimisticReactionToggle(
  summaries: readonly ReactionSummary[],
  reaction: string,
): ReactionSummary[] {
  if (!summaries.some((summary) => summary.reaction === reaction))
    return [...summaries, { reaction, count: 1, reactedByMe: true }];
  return summaries
    .map((summary) =>
      summary.reaction === reaction
        ? {
            reaction,
            count: summary.count + (summary.reactedByMe ? -1 : 1),
            reactedByMe: !summary.reactedByMe,
          }
        : summary,
    )
    .filter(({ count }) => count > 0);
}
