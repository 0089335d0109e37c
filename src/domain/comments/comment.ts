import type { StoredMedia } from '@/domain/media/mediaUploads';

export const COMMENT_CONTENT_TYPES = ['event', 'pulse_clip', 'pulse_post', 'social_room'] as const;
export const OPTIMISTIC_COMMENT_PREFIX = 'optimistic_';

export type CommentContentType = (typeof COMMENT_CONTENT_TYPES)[number];
export type CommentTarget = { contentType: CommentContentType; contentId: string };

/** A photo that is stored, but not approved yet. */
export type PendingCommentMedia = StoredMedia;

export type Comment = {
  id: string;
  userId: string;
  contentType: CommentContentType;
  contentId: string;
  parentCommentId: string | null;
  body: string;
  mediaUrl: string | null;
  mediaType: 'image' | 'gif' | null;
  mediaWidth: number | null;
  mediaHeight: number | null;
  createdAt: string;
  updatedAt?: string | null;
  deletedAt?: string | null;
  clientMutationId: string | null;
  authorDisplayName?: string;
  authorUsername?: string | null;
  authorAvatarUrl?: string | null;
  authorIsVerified?: boolean;
  /** Set only until the backend has confirmed the comment. */
  delivery?: 'sending' | 'failed';
  /** Whether the failed comment may have been stored. Its response got lost, and the comments weren't read since. */
  isUnanswered?: boolean;
  /** Kept until the backend has confirmed the comment, so that a retry can send the photo again. */
  pendingMedia?: PendingCommentMedia | null;
};

export type CommentDraft = Partial<
  Pick<
    Comment,
    | 'body'
    | 'parentCommentId'
    | 'mediaType'
    | 'mediaWidth'
    | 'mediaHeight'
    | 'clientMutationId'
    | 'pendingMedia'
  >
>;

export type CreateCommentInput = CommentTarget & CommentDraft;

export function getCommentKey({ contentType, contentId }: CommentTarget): string {
  return `${contentType}:${contentId}`;
}

export function isOptimisticComment(comment: Comment): boolean {
  return comment.id.startsWith(OPTIMISTIC_COMMENT_PREFIX);
}

/** A photo has no address until it is approved. */
export function hasPhotoInReview(comment: Comment): boolean {
  return comment.mediaType !== null && !comment.mediaUrl;
}
