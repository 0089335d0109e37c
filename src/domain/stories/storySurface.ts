/*
 * Sets how long a story stays on show: a day from its creation, and longer if it is live or has a
 * later expiry. The rule serves as a test on items and as text for a query filter, and the same
 * day gives a story its default expiry. Discovery highlights follow a stricter rule of their own.
 * The present is a parameter throughout, so one moment can serve a whole calculation.
 */
import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant, toIso } from '@/core/time/instants';

export const STORY_SURFACE_TTL_MS = DAY_MS;

/**
 * Takes both spellings, so that backend rows and the app's own items can go through the same
 * checks.
 */
export type StoryLike = Partial<
  Record<'status' | 'isLive' | 'is_live' | 'createdAt' | 'created_at' | 'expiresAt' | 'expires_at', unknown>
>;

export function isStorySurfaceVisible(item: StoryLike, nowMs = currentTime()): boolean {
  if (trimToLowerCase(item.status) === 'live' || item.isLive === true || item.is_live === true) return true;

  const createdMs = parseInstant(trimToEmpty(item.createdAt ?? item.created_at));
  // Youth alone is enough: a story made two hours ago is visible even if its expiry was an hour
  // ago.
  if (createdMs !== null && nowMs - createdMs < STORY_SURFACE_TTL_MS) return true;

  const expiresMs = parseInstant(trimToEmpty(item.expiresAt ?? item.expires_at));
  return expiresMs !== null && expiresMs > nowMs;
}

export function filterStorySurfaceVisible<Item extends StoryLike>(
  items: readonly Item[],
  nowMs = currentTime(),
): Item[] {
  return items.filter((item) => isStorySurfaceVisible(item, nowMs));
}

export function nowMinus24HoursIso(nowMs = currentTime()): string {
  return toIso(nowMs - STORY_SURFACE_TTL_MS);
}

/** The contents of an `or` filter with the same time limits as `isStorySurfaceVisible`. */
export function buildStorySurfaceOrFilter(nowMs = currentTime()): string {
  return `created_at.gte.${nowMinus24HoursIso(nowMs)},expires_at.gt.${toIso(nowMs)}`;
}

export function storyExpiresAtFromCreatedAt(createdAt: string, nowMs = currentTime()): string {
  return toIso((parseInstant(createdAt) ?? nowMs) + STORY_SURFACE_TTL_MS);
}

export function formatStoryAge(createdAt: string | null | undefined, nowMs = currentTime()): string | null {
  // A missing time gives an age of minus infinity, so the next line returns null for it, as it
  // does for a time in the future.
  const ageMs = nowMs - (parseInstant(createdAt) ?? Infinity);
  if (ageMs < 0 || ageMs >= STORY_SURFACE_TTL_MS) return null;
  if (ageMs < MINUTE_MS) return '<1m';
  // Rounds down, so 90 minutes gives `1h`, and the highest result is `23h`.
  return ageMs < HOUR_MS ? `${Math.floor(ageMs / MINUTE_MS)}m` : `${Math.floor(ageMs / HOUR_MS)}h`;
}

/**
 * Here an expiry in the past hides even a new item, unlike in `isStorySurfaceVisible`.
 */
export function discoveryHighlightExpiryMs(item: StoryLike, nowMs = currentTime()): number | null {
  const createdMs = parseInstant(item.createdAt ?? item.created_at);
  if (createdMs === null || createdMs > nowMs) return null;

  const expiresAt = item.expiresAt ?? item.expires_at;
  // Only a missing expiry gets the default day. One that can't be read stays null and rules the
  // item out.
  const expiresMs = expiresAt ? parseInstant(expiresAt) : createdMs + STORY_SURFACE_TTL_MS;
  return expiresMs !== null && expiresMs > nowMs ? expiresMs : null;
}
