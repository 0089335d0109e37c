import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import { trimToEmpty } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { type Comment, type CreateCommentInput, OPTIMISTIC_COMMENT_PREFIX } from '@/domain/comments/comment';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** The id comes from the mutation id, so that a retry replaces the failed attempt. */
export function buildOptimisticComment(input: CreateCommentInput, userId: string): Comment {
  const passport = useProfileStore.getState().profile?.fanPassport;
  const clientMutationId = resolveMutationAttemptId(input.clientMutationId);

  return {
    id: OPTIMISTIC_COMMENT_PREFIX + clientMutationId,
    userId,
    contentType: input.contentType,
    contentId: input.contentId,
    parentCommentId: input.parentCommentId ?? null,
    body: trimToEmpty(input.body),
    mediaUrl: null,
    mediaType: input.mediaType ?? null,
    mediaWidth: input.mediaWidth ?? null,
    mediaHeight: input.mediaHeight ?? null,
    createdAt: nowIso(),
    clientMutationId,
    authorDisplayName: resolveCommentAuthorDisplayName(passport?.displayName, passport?.username),
    authorUsername: passport?.username.replace(/^@/, '').trim() || null,
    authorAvatarUrl: sanitizeRemoteAvatarUrl(passport?.avatarUrl) ?? null,
    delivery: 'sending',
    pendingMedia: input.pendingMedia,
  };
}
