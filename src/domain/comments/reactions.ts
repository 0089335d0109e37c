import { groupBy } from '@/core/values/lists';

export const COMMON_COMMENT_REACTIONS: readonly string[] = ['🔥', '👏', '😂', '🙌', '❤️'];

export type ReactionRow = { commentId: string; userId: string; reaction: string };
export type ReactionSummary = { reaction: string; count: number; reactedByMe: boolean };
export type ReactionsByComment = Readonly<Record<string, readonly ReactionSummary[]>>;

function position(reaction: string): number {
  const index = COMMON_COMMENT_REACTIONS.indexOf(reaction);
  return index < 0 ? COMMON_COMMENT_REACTIONS.length : index;
}

/** The common reactions come first, in their own order; the others follow by count. */
export function aggregateCommentReactions(
  rows: readonly ReactionRow[],
  viewerId?: string | null,
): ReactionsByComment {
  const usable = rows.filter((row) => row.commentId.trim() && row.reaction.trim());
  const summarize = (commentRows: ReactionRow[]) =>
    Array.from(
      groupBy(commentRows, (row) => row.reaction.trim()),
      ([reaction, given]) => ({
        reaction,
        count: given.length,
        reactedByMe: Boolean(viewerId) && given.some((row) => row.userId === viewerId),
      }),
    ).sort((a, b) => position(a.reaction) - position(b.reaction) || b.count - a.count);

  return Object.fromEntries(
    Array.from(
      groupBy(usable, (row) => row.commentId.trim()),
      ([commentId, commentRows]) => [commentId, summarize(commentRows)],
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
