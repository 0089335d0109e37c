/*
 * Checks backend rows about scenes recently posted from events, and turns a post time into a short
 * age text. Each row is tested against the requested ids and the clock, then its thumbnails are
 * parsed with its last post time as their upper limit. The two levels fail differently: one bad
 * row rejects the whole answer, while a bad thumbnail is merely dropped.
 */
import { currentTime } from '@/core/time/clock';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { readArray, readRecord, readString } from '@/core/values/read';
import { isOwnBackendUrl } from '@/domain/imagery/backendPictures';
import { displayableMediaUri } from '@/domain/media/mediaUri';

export type RecentEventSceneThumbnail = { id: string; thumbnailUrl: string; createdAt: string };
/** The scenes that members posted from an event within the last 24 hours. */
export type RecentEventScenesSummary = {
  sceneCount: number;
  lastPostedAt: string;
  thumbnails: RecentEventSceneThumbnail[];
};

const MAX_THUMBNAILS = 3;
const RECENT_MS = 24 * HOUR_MS;
/** How far the clocks of the device and the backend may differ. */
const CLOCK_TOLERANCE_MS = 2 * MINUTE_MS;

function parseThumbnails(value: unknown, lastPostedMs: number): RecentEventSceneThumbnail[] {
  const thumbnails = readArray(value)
    .map(readRecord)
    .flatMap((row) => {
      const id = readString(row.id);
      const thumbnailUrl = displayableMediaUri(row.thumbnail_url);
      const createdAt = readString(row.created_at);
      const createdMs = parseInstant(createdAt);
      const isSecure = thumbnailUrl?.startsWith('https://') || isOwnBackendUrl(thumbnailUrl ?? '');
      // A thumbnail created after the row's last post contradicts that row, so it is left out.
      return id && thumbnailUrl && isSecure && createdAt && createdMs !== null && createdMs <= lastPostedMs
        ? [{ id, thumbnailUrl, createdAt }]
        : [];
    });
  // Removing duplicates comes before the cut, so a repeated id can't use up one of the three
  // places.
  return uniqueBy(thumbnails, ({ id }) => id).slice(0, MAX_THUMBNAILS);
}

/**
 * Returns null if any row is invalid or wasn't requested. The other rows could then be outdated or belong to other
 * events.
 */
export function parseRecentEventScenesRows(
  rows: unknown,
  askedIds: readonly string[],
  nowMs = currentTime(),
): Map<string, RecentEventScenesSummary> | null {
  if (!Array.isArray(rows)) return null;
  const summaries = new Map<string, RecentEventScenesSummary>();
  for (const row of rows.map(readRecord)) {
    const { event_id: eventId, scene_count: sceneCount } = row;
    const lastPostedAt = readString(row.last_posted_at);
    // An unreadable date makes the age NaN, which fails both age comparisons below and so rejects
    // the row.
    const ageMs = nowMs - (parseInstant(lastPostedAt) ?? NaN);
    // A second row for the same event is unsound too. Ages from -2 minutes to 24 hours and 2
    // minutes pass, which allows for clock differences at both ends.
    const isSound =
      typeof eventId === 'string' &&
      askedIds.includes(eventId) &&
      !summaries.has(eventId) &&
      Number.isSafeInteger(sceneCount) &&
      Number(sceneCount) >= 1 &&
      ageMs <= RECENT_MS + CLOCK_TOLERANCE_MS &&
      ageMs >= -CLOCK_TOLERANCE_MS;
    if (!isSound || !lastPostedAt) return null;
    // Subtracting the age from now gives back the parsed last post time in milliseconds.
    summaries.set(eventId, {
      sceneCount: Number(sceneCount),
      lastPostedAt,
      thumbnails: parseThumbnails(row.thumbnails, nowMs - ageMs),
    });
  }
  return summaries;
}

/** "5 min" or "3 h", the same in every language. */
export function formatSceneAge(postedAt: string, nowMs = currentTime()): string {
  // Unreadable and future times both end up as "1 min".
  const minutes = Math.max(1, Math.round((nowMs - (parseInstant(postedAt) ?? nowMs)) / MINUTE_MS));
  // Minutes are already rounded here: 59.6 becomes 60 and shows "1 h", and 90 shows "2 h".
  return minutes < 60 ? `${minutes} min` : `${Math.round(minutes / 60)} h`;
}
