export type CommentContentType = 'event' | 'pulse_clip' | 'pulse_post' | 'social_room';

export type Comment = {
  id: string;
  userId: string;
  contentType: CommentContentType;
  contentId: string;
  parentCommentId: string | null;
  /** Empty when the comment has only media. */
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
};
