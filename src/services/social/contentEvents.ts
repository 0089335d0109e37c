import { createEmitter } from '@/core/async/emitter';
import type { Comment, CommentContentType } from '@/domain/comments/comment';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

// Writers announce here what the backend has just confirmed, so that open screens need not poll.
// An announcement is synchronous and leaves no history. A listener must not throw: it would reach the writer.

type CommentSubject = { userId: string; contentType: CommentContentType; contentId: string };

export type ContentEventPayloads = {
  'content:liked': {
    userId: string;
    contentType: string;
    contentId: string;
    isLiked: boolean;
    likeCount: number;
  };
  'content:reposted': {
    userId: string;
    originalContentType: string;
    originalContentId: string;
    isReposted: boolean;
    repostCount: number;
  };
  'content:commented': CommentSubject & { comment: Comment };
  'content:commentDeleted': CommentSubject & { commentId: string };
  /** The intent is null when the RSVP was cancelled. */
  'content:rsvpChanged': { eventId: string; intent: RsvpIntent | null };
  'content:eventSaveChanged': { eventId: string; userId: string; saved: boolean };
  'content:eventPublished': { eventId: string; cityKey: string | null };
  'content:matchdayTeamsChanged': { cityKey?: string | null; revision?: number | null };
};

const channel = <Name extends keyof ContentEventPayloads>() => createEmitter<ContentEventPayloads[Name]>();

export const { emit: emitContentLiked, subscribe: onContentLiked } = channel<'content:liked'>();
export const { emit: emitContentReposted, subscribe: onContentReposted } = channel<'content:reposted'>();
export const { emit: emitContentCommented, subscribe: onContentCommented } = channel<'content:commented'>();
export const { emit: emitContentCommentDeleted, subscribe: onContentCommentDeleted } =
  channel<'content:commentDeleted'>();
export const { emit: emitContentRsvpChanged, subscribe: onContentRsvpChanged } =
  channel<'content:rsvpChanged'>();
export const { emit: emitContentEventSaveChanged, subscribe: onContentEventSaveChanged } =
  channel<'content:eventSaveChanged'>();
export const { emit: emitContentEventPublished, subscribe: onContentEventPublished } =
  channel<'content:eventPublished'>();

const matchdayTeams = channel<'content:matchdayTeamsChanged'>();
export const onContentMatchdayTeamsChanged = matchdayTeams.subscribe;

export function emitContentMatchdayTeamsChanged(
  payload: ContentEventPayloads['content:matchdayTeamsChanged'] = {},
): void {
  matchdayTeams.emit(payload);
}
