/*
 * Works out what to open for a post: the post itself or the thing it is linked to. Ids are trimmed
 * first and blank ones give null, so a caller gets a target with an id or none.
 */
import { firstNonBlank, trimToNull } from '@/core/text/trim';

import type { PulsePost } from './pulsePost';

export type PulsePostOpenTarget =
  | { kind: 'post_detail'; postId: string }
  | { kind: 'event'; eventId: string }
  | { kind: 'place'; placeId: string }
  | { kind: 'live_session'; sessionId: string };

export function resolvePulsePostDetailTarget(post: Pick<PulsePost, 'id'>): PulsePostOpenTarget | null {
  const postId = trimToNull(post.id);
  return postId ? { kind: 'post_detail', postId } : null;
}

/**
 * A post with both an event and a venue opens the event. The venue id stands in when the place id
 * is blank.
 */
export function resolvePulsePostContextTarget(post: PulsePost): PulsePostOpenTarget | null {
  const eventId = trimToNull(post.eventId);
  if (eventId) return { kind: 'event', eventId };
  const placeId = firstNonBlank(post.placeId, post.venueId);
  if (placeId) return { kind: 'place', placeId };
  const sessionId = trimToNull(post.liveSessionId);
  return sessionId ? { kind: 'live_session', sessionId } : null;
}
