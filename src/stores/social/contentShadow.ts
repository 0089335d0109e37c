import type { RsvpIntent } from '@/domain/events/social/rsvp';

// One item is often on screen several times, each drawn from its own copy of the data. The member's
// own changes are kept here and laid over every copy, until the backend's counts are read again.

export type ShadowDeltaField =
  | 'likeCountDelta'
  | 'repostCountDelta'
  | 'commentCountDelta'
  /** Moves as the comment delta does, but fresh counts do not clear it. */
  | 'commentTally'
  | 'goingCountDelta'
  | 'maybeCountDelta';

/** The count that a delta was made against, for a list whose counts are read again at any time. */
type ShadowBaseField = 'likeCountBase' | 'repostCountBase';

export type ContentShadow = Readonly<
  Partial<
    Record<ShadowDeltaField | ShadowBaseField, number> & {
      isLiked: boolean;
      isReposted: boolean;
      rsvpIntent: RsvpIntent;
    }
  >
>;

const ENGAGEMENT_DELTAS = ['likeCountDelta', 'repostCountDelta', 'commentCountDelta'] as const;

const shadows = new Map<string, ContentShadow>();
// By key, so that a like redraws the copies of one item and not a whole feed.
const listenersByKey = new Map<string, Set<() => void>>();

function notify(key: string): void {
  for (const listener of Array.from(listenersByKey.get(key) ?? [])) listener();
}

export function getContentShadowKey(contentType: string, contentId: string): string {
  return `${contentType}:${contentId}`;
}

export function getContentShadow(key: string): ContentShadow | undefined {
  return shadows.get(key);
}

/** A field given as `undefined` is cleared. Records handed out earlier stay as they were. */
export function updateContentShadow(key: string, patch: ContentShadow): void {
  const fields = Object.entries({ ...shadows.get(key), ...patch }).filter(([, value]) => value !== undefined);
  if (fields.length > 0) shadows.set(key, Object.fromEntries(fields));
  else shadows.delete(key);
  notify(key);
}

export function addShadowDelta(key: string, field: ShadowDeltaField, step: number): void {
  if (step !== 0) updateContentShadow(key, { [field]: (shadows.get(key)?.[field] ?? 0) + step || undefined });
}

/**
 * Call when an item's counts were just read from the backend: they already hold the member's changes.
 * Given the shadow from when the read began, it keeps what the member changed while it was under way.
 */
export function clearEngagementDeltas(key: string, counted: ContentShadow = shadows.get(key) ?? {}): void {
  for (const field of ENGAGEMENT_DELTAS) addShadowDelta(key, field, -(counted[field] ?? 0));
  updateContentShadow(key, { likeCountBase: undefined, repostCountBase: undefined });
}

/** Without a key, clears everything: the overrides are one member's, so sign-out calls it. */
export function clearContentShadow(key?: string): void {
  const cleared = key === undefined ? Array.from(shadows.keys()) : [key];
  for (const clearedKey of cleared) shadows.delete(clearedKey);
  cleared.forEach(notify);
}

export function subscribeToContentShadow(key: string, listener: () => void): () => void {
  const listeners = listenersByKey.get(key) ?? new Set();
  listenersByKey.set(key, listeners.add(listener));

  return () => {
    if (listeners.delete(listener) && listeners.size === 0) listenersByKey.delete(key);
  };
}

export function applyShadowDelta(
  baseCount: number,
  shadow: ContentShadow | undefined,
  field: ShadowDeltaField,
): number {
  return Math.max(0, baseCount + (shadow?.[field] ?? 0));
}
