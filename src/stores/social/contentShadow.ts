import { createKeyedQueue } from '@/core/async/queue';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

// The same item is often on screen several times, each with its own copy of the data. This file stores the latest
// changes, such as the member's like or somebody's new comment. Every copy shows them until newer data is read from
// the backend.

export type ShadowDeltaField =
  | 'likeCountDelta'
  | 'repostCountDelta'
  | 'commentCountDelta'
  /** Changes together with `commentCountDelta`, but isn't cleared when new counts are read. */
  | 'commentTally'
  | 'goingCountDelta'
  | 'maybeCountDelta';

/**
 * A card's count from before the member's like or repost. The delta is added to this count, because the count of a
 * reloaded list may already include the change.
 */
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
const listenersByKey = new Map<string, Set<() => void>>();
const changes = createKeyedQueue();

function notify(key: string): void {
  for (const listener of Array.from(listenersByKey.get(key) ?? [])) listener();
}

export function getContentShadowKey(contentType: string, contentId: string): string {
  return `${contentType}:${contentId}`;
}

export function getContentShadow(key: string): ContentShadow | undefined {
  return shadows.get(key);
}

export function updateContentShadow(key: string, patch: ContentShadow): void {
  const fields = Object.entries({ ...shadows.get(key), ...patch }).filter(([, value]) => value !== undefined);
  if (fields.length > 0) shadows.set(key, Object.fromEntries(fields));
  else shadows.delete(key);
  notify(key);
}

export function addShadowDelta(key: string, field: ShadowDeltaField, step: number): void {
  if (step !== 0) updateContentShadow(key, { [field]: (shadows.get(key)?.[field] ?? 0) + step || undefined });
}

/** Call this with each like, repost or comment that the member sends, so that `isBeingChanged` knows of it. */
export function trackChange<T>(key: string, change: Promise<T>): Promise<T> {
  void changes.run(key, () => Promise.allSettled([change]));
  return change;
}

/** While this is true, the backend's counts may or may not include the member's latest change. */
export const isBeingChanged = changes.isBusy;

export async function untilChangesEnd(key: string): Promise<void> {
  while (isBeingChanged(key)) await changes.settled(key);
}

/**
 * Call this after reading an item's counts from the backend, which already include the member's changes. Pass the
 * shadow from when the read began, to keep changes that the member made during the read.
 */
export function clearEngagementDeltas(key: string, counted: ContentShadow = shadows.get(key) ?? {}): void {
  for (const field of ENGAGEMENT_DELTAS) addShadowDelta(key, field, -(counted[field] ?? 0));
  updateContentShadow(key, { likeCountBase: undefined, repostCountBase: undefined });
}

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

/**
 * Finds out whether a count was read after the member's change, and so includes it. `base` is the count from before the
 * change. The result's `base` and `delta` add up to the count to show.
 */
export function placeChange(count: number, base = count, delta = 0): { base: number; delta: number } {
  const isIncluded = delta > 0 ? count >= base + delta : count !== base;
  return isIncluded ? { base: count, delta: 0 } : { base, delta };
}
