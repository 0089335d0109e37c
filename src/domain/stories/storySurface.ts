import { trimToEmpty } from '@/core/text/trim';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

export const STORY_SURFACE_TTL_MS = DAY_MS;

export type StoryLike = Partial<
  Record<'status' | 'isLive' | 'is_live' | 'createdAt' | 'created_at' | 'expiresAt' | 'expires_at', unknown>
>;

/** A story shows while it is live, for a day after it was made, or until a later expiry. */
export function isStorySurfaceVisible(item: StoryLike, nowMs = Date.now()): boolean {
  if (trimToEmpty(item.status).toLowerCase() === 'live' || item.isLive === true || item.is_live === true)
    return true;

  const createdMs = parseInstant(trimToEmpty(item.createdAt ?? item.created_at));
  if (createdMs !== null && nowMs - createdMs < STORY_SURFACE_TTL_MS) return true;

  const expiresMs = parseInstant(trimToEmpty(item.expiresAt ?? item.expires_at));
  return expiresMs !== null && expiresMs > nowMs;
}
