import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { chunk } from '@/core/values/lists';
import { aggregateCommentReactions, type ReactionsByComment } from '@/domain/comments/reactions';
import { beginSocialWrite } from '@/services/social/writeChecks';

/** The backend ignores any further ids in a request. */
const IDS_PER_REQUEST = 100;

export const fetchCommentReactionAggregates = neverThrowing(
  {
    feature: 'comment',
    message: 'comment_reactions_read_failed',
    code: 'NETWORK_ERROR',
    userMessage: 'outcomes.reactionsNotLoaded',
  },
  async (commentIds: readonly string[]): Promise<BackendResult<ReactionsByComment>> => {
    const read = beginRead({ feature: 'comment', action: 'fetchReactions' });
    if (!read.ok) return read;

    const { client, fail } = read.data;
    const answers = await Promise.all(
      chunk(commentIds.filter(isUuid), IDS_PER_REQUEST).map((ids) =>
        client
          .rpc('get_comment_reactions', { p_comment_ids: ids })
          .select('commentId:comment_id, reaction, count:given_count, reactedByMe:given_by_me'),
      ),
    );
    const error = answers.find((answer) => answer.error)?.error;
    if (error) {
      return fail.fromDatabase(error, {
        message: 'comment_reactions_read_failed',
        userMessage: 'outcomes.reactionsNotLoaded',
      });
    }
    return createBackendSuccess(aggregateCommentReactions(answers.flatMap(({ data }) => data ?? [])));
  },
);

export const toggleCommentReaction = neverThrowing(
  {
    feature: 'comment',
    message: 'comment_reaction_write_failed',
    code: 'NETWORK_ERROR',
    userMessage: 'comments.reactionFailed',
  },
  async (input: {
    commentId: string;
    reaction: string;
    reactedByMe: boolean;
  }): Promise<BackendResult<{ active: boolean; reaction: string }>> => {
    const write = await beginSocialWrite(
      { feature: 'comment', action: 'toggleReaction' },
      'outcomes.reactionsDisabled',
    );
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const reaction = input.reaction.trim();
    if (!isUuid(input.commentId) || !reaction) {
      return fail.invalid('comment_reaction_invalid', {
        recoverable: false,
        userMessage: 'outcomes.reactionNotUpdated',
      });
    }

    const active = !input.reactedByMe;
    const row = { comment_id: input.commentId, user_id: userId, reaction };
    const reactions = client.from('content_comment_reactions');
    const { error } = await (active ? reactions.insert(row) : reactions.delete().match(row));
    if (!account.isCurrent())
      return fail.accountChanged('comment_reaction_session_changed', {
        userMessage: 'outcomes.reactionUnconfirmed',
      });
    if (error && !isUniqueViolation(error))
      return fail.fromDatabase(error, {
        message: `comment_reaction_${active ? 'insert' : 'delete'}_unconfirmed`,
        userMessage: 'comments.reactionFailed',
      });
    return createBackendSuccess({ active, reaction });
  },
);
