import { createEmitter } from '@/core/async/emitter';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

// Writers announce here what the backend has just confirmed, so that open screens need not poll. Likes, reposts and
// comments reach them through the content shadow. An announcement is synchronous and leaves no history. A listener must
// not throw: it would reach the writer.

/** The intent is null when the RSVP was cancelled. */
export const { emit: emitContentRsvpChanged, subscribe: onContentRsvpChanged } = createEmitter<{
  eventId: string;
  intent: RsvpIntent | null;
}>();

export const { emit: emitContentEventSaveChanged, subscribe: onContentEventSaveChanged } = createEmitter<{
  eventId: string;
  userId: string;
  saved: boolean;
}>();

export const { emit: emitContentEventPublished, subscribe: onContentEventPublished } = createEmitter<{
  eventId: string;
  cityKey: string | null;
}>();
