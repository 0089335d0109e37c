/*
 * Decides whether a record is deleted, ended, ongoing or live. Its values are unknown and its keys
 * may be in snake or camel case, so small readers normalize them first. The checks build on each
 * other: ongoing means neither deleted nor ended, and both tests for being live now require
 * ongoing. A live flag left on an ended item therefore has no effect there.
 */
import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { readNumber } from '@/core/values/read';
import { getEventTimeStatus } from '@/domain/events/time/eventTimeStatus';
import { isProvenLiveSession } from '@/domain/events/time/liveWindows';

// These rules apply to cards, managed events and live sessions.

const TIME_KEYS = {
  deleted: ['deleted_at', 'deletedAt'],
  ended: ['ended_at', 'endedAt', 'live_ended_at', 'liveEndedAt'],
  ends: ['ends_at', 'endsAt', 'end_time', 'endTime'],
  starts: ['starts_at', 'startsAt', 'startTime'],
} as const;

type LiveStatusKey =
  | (typeof TIME_KEYS)[keyof typeof TIME_KEYS][number]
  | 'status'
  | 'visibility'
  | 'live_status'
  | 'liveStatus'
  | 'hereNowCount'
  | 'here_now_count'
  | 'is_live'
  | 'isLive'
  | 'lastHeartbeatAt'
  | 'last_heartbeat_at'
  | 'liveSessionStartedAt'
  | 'is_festival_hub'
  | 'isFestivalHub';

/** A backend row or an app record. */
export type LiveStatusInput = Partial<Record<LiveStatusKey, unknown>>;

const DELETED_STATUSES = new Set(['deleted', 'hidden', 'removed']);
const RESTRICTED_VISIBILITIES = new Set(['hidden', 'private']);
const ENDED_STATUSES = new Set(['ended', 'completed', 'archived', 'cancelled', 'canceled']);

/**
 * Takes the first value that parses as a time, in the order of `TIME_KEYS`. An unreadable
 * `ends_at` therefore doesn't hide a good `endsAt`.
 */
function readTime(input: LiveStatusInput, time: keyof typeof TIME_KEYS): string | null {
  return firstNonBlank(
    TIME_KEYS[time].map((key) => input[key]).find((value) => parseInstant(value) !== null),
  );
}

/**
 * The camel case key is read only if the snake case one is null or undefined; a blank
 * `live_status` still wins.
 */
const readLiveStatus = (input: LiveStatusInput) => trimToLowerCase(input.live_status ?? input.liveStatus);

/**
 * A time that is absent or unreadable becomes Infinity and so hasn't passed. A time equal to
 * `nowMs` has.
 */
function hasPassed(time: string | null, nowMs: number): boolean {
  return (parseInstant(time) ?? Infinity) <= nowMs;
}

/** Whether the item was taken down. Ignores its visibility. */
export function isWithdrawn(input: LiveStatusInput): boolean {
  // The deletion time isn't compared with the clock; a readable one is enough.
  return readTime(input, 'deleted') !== null || DELETED_STATUSES.has(trimToLowerCase(input.status));
}

/** True for an item that public feeds must leave out, because it was taken down, hidden or made private. */
export function isDeleted(input: LiveStatusInput): boolean {
  return isWithdrawn(input) || RESTRICTED_VISIBILITIES.has(trimToLowerCase(input.visibility));
}

export function isEnded(input: LiveStatusInput, nowMs = currentTime()): boolean {
  // An ended status settles the matter, even if the end time is still ahead.
  if (ENDED_STATUSES.has(trimToLowerCase(input.status)) || readLiveStatus(input) === 'ended') return true;

  const endTime = readTime(input, 'ends');
  // A time in `ended` counts only once it is reached, so a later one doesn't end the item yet.
  if (hasPassed(readTime(input, 'ended'), nowMs) || hasPassed(endTime, nowMs)) return true;

  // This part matters for items whose end is unknown or still ahead: the start time, with the
  // festival flag, can still show that they are past. Without a start time, the item counts as not
  // ended.
  const startTime = readTime(input, 'starts');
  const isFestivalHub = input.isFestivalHub === true || input.is_festival_hub === true;
  return (
    startTime !== null &&
    getEventTimeStatus({ startTime, endTime, isFestivalHub }, new Date(nowMs)) === 'past'
  );
}

export function isOngoing(input: LiveStatusInput, nowMs = currentTime()): boolean {
  return !isDeleted(input) && !isEnded(input, nowMs);
}

/**
 * Looks only at the signals, not at whether the item is over, so pair it with `isOngoing`. A head
 * count of 1 is a signal; 0 or an unreadable count isn't, but a flag or status can still give one.
 */
export function hasActiveLiveSignal(input: LiveStatusInput): boolean {
  return (
    (readNumber(input.hereNowCount ?? input.here_now_count) ?? 0) > 0 ||
    readLiveStatus(input) === 'live' ||
    input.is_live === true ||
    input.isLive === true ||
    trimToLowerCase(input.status) === 'live'
  );
}

/**
 * Flags such as `isLive` and the head count play no part here. The session's own start is
 * preferred, and the item's start fills in when that is blank.
 */
export function isProvenLiveNow(input: LiveStatusInput, nowMs = currentTime()): boolean {
  return (
    isOngoing(input, nowMs) &&
    isProvenLiveSession({
      sessionStatus: readLiveStatus(input),
      lastHeartbeatAt: firstNonBlank(input.lastHeartbeatAt, input.last_heartbeat_at),
      startedAt: firstNonBlank(input.liveSessionStartedAt, readTime(input, 'starts')),
      nowMs,
    })
  );
}

/** A looser test than `isProvenLiveNow`: any sign of being live is enough, such as people who are there. */
export function isLiveNow(input: LiveStatusInput, nowMs = currentTime()): boolean {
  return isOngoing(input, nowMs) && hasActiveLiveSignal(input);
}
