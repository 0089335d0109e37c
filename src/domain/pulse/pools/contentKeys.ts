/*
 * Derives a key that names the content of an item, and compares lists by it. Both builders try the
 * identifiers from the strongest to the weakest and stop at the first complete one. Their shared
 * kinds must stay in the same order, or one piece of content would get two different keys.
 */
import { trimToNull } from '@/core/text/trim';
import { isPresent, uniqueBy } from '@/core/values/lists';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import type { StoryClipRow } from './storyClipRow';

// The same clip, video or broadcast can be a `PulseLiveClip` and a `StoryClipRow`. Both have the same content key.

type KeyOf<Item> = (item: Item) => string | null;

export const VIDEO_TILE_PREFIX = /^(yt|vm)_/;

/**
 * One blank part voids the key, so the caller's `??` moves on to the next kind. For example,
 * 'event' with `e1` and `a.jpg` gives `event:e1:a.jpg`, but without the image it gives null.
 */
function key(kind: string, ...parts: (string | undefined)[]): string | null {
  const values = parts.map(trimToNull);
  return values.every(isPresent) ? [kind, ...values].join(':') : null;
}

/**
 * Prefixes are removed to meet the key of a row: `clip_goal` gives `clip:goal`, and `vm_7` gives
 * `moment:7`. A clip derived from an event skips the clip key and is known by its event and image.
 */
export function buildPulseLiveClipContentKey(clip: PulseLiveClip): string | null {
  const id = clip.id.trim();
  return (
    key('youtube', clip.youtube?.youtubeVideoId) ??
    key('moment', clip.youtube?.videoMomentId) ??
    (VIDEO_TILE_PREFIX.test(id) ? key('moment', id.replace(VIDEO_TILE_PREFIX, '')) : null) ??
    key('session', clip.liveSessionId) ??
    (clip.derivedFromEvent ? null : key('clip', id.replace(/^clip_/, ''))) ??
    key('event', clip.eventId, clip.imageUrl) ??
    key('id', id)
  );
}

export function buildStoryClipRowContentKey(row: StoryClipRow): string | null {
  return (
    key('youtube', row.youtubeVideoId) ??
    key('moment', row.videoMomentId) ??
    key('session', row.liveSessionId) ??
    key('clip', row.id) ??
    key('event', row.eventId, row.mediaUrl ?? row.imageUrl)
  );
}

/** Keeps all items that have no key. */
export function dedupeByContentKey<Item>(items: readonly Item[], keyOf: KeyOf<Item>): Item[] {
  // Each new Symbol differs from all others, so two items without a key aren't taken for
  // duplicates.
  return uniqueBy(items, (item) => keyOf(item) ?? Symbol());
}

export function collectContentKeys<Item>(items: readonly Item[], keyOf: KeyOf<Item>): Set<string> {
  return new Set(items.map(keyOf).filter(isPresent));
}

export function excludeContentKeys<Item>(
  items: readonly Item[],
  keys: ReadonlySet<string>,
  keyOf: KeyOf<Item>,
): Item[] {
  return items.filter((item) => !keys.has(keyOf(item) ?? ''));
}
