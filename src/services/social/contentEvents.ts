import { createEmitter } from '@/core/async/emitter';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

// The app announces here what the backend has just confirmed, so that screens don't need to poll. Likes, reposts and
// comments reach the screens through the `contentShadow` store instead.
// - Listeners are called synchronously, and past events are not kept.
// - A listener must not throw, because the error would reach the code that announced the change.

/** The intent is "going" or "maybe". It is null after any other response, and after a withdrawal. */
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
