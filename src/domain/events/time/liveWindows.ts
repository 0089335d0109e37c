/*
 * Decides from timestamps whether an event is on now or starts soon, and whether a live session is
 * still running. Missing times get fallbacks, but a time that is present and unreadable makes the
 * window and heartbeat checks fail. Callers can pass nowMs to judge several events at the same
 * moment; without it, the current time is used.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import { parseOptionalString } from '../rowValues';
import { HAPPENING_NOW_MAX_DURATION_MS, STARTING_SOON_MAX_MINUTES } from './eventTimeStatus';

export const LIVE_HEARTBEAT_FRESH_MS = 30 * MINUTE_MS;
/** How long a session counts as live before its first heartbeat. */
export const LIVE_SESSION_HEARTBEAT_GRACE_MS = 5 * MINUTE_MS;

interface ScheduleWindow {
  startsAt?: string | null;
  endsAt?: string | null;
  nowMs?: number;
}

interface Heartbeat {
  lastHeartbeatAt?: string | null;
  startedAt?: string | null;
  nowMs?: number;
  freshWithinMs?: number;
  graceMs?: number;
}

export interface LiveSessionProof extends Heartbeat {
  sessionStatus?: string | null;
}

/**
 * Tells a garbled time from a missing one. parseInstant alone gives null for both.
 */
function isUnreadableTime(value: unknown): boolean {
  return parseOptionalString(value) !== undefined && parseInstant(value) === null;
}

/**
 * Negative once the start has passed, and not rounded: a start 90 seconds away gives 1.5.
 */
export function startsInMinutes(startTime: string | null | undefined, nowMs = currentTime()): number | null {
  const startMs = parseInstant(startTime);
  return startMs === null ? null : (startMs - nowMs) / MINUTE_MS;
}

export function isHappeningNowWindow({ startsAt, endsAt, nowMs = currentTime() }: ScheduleWindow): boolean {
  const startMs = parseInstant(startsAt);
  // Without this check, a garbled end would look like a missing one and get the maximum duration
  // below.
  if (startMs === null || isUnreadableTime(endsAt)) return false;
  const endMs = parseInstant(endsAt) ?? startMs + HAPPENING_NOW_MAX_DURATION_MS;
  return startMs <= nowMs && nowMs <= endMs;
}

export function isStartingSoonWindow({
  startsAt,
  nowMs,
  maxMinutes = STARTING_SOON_MAX_MINUTES,
}: ScheduleWindow & { maxMinutes?: number }): boolean {
  const minutes = startsInMinutes(startsAt, nowMs);
  // A start at this very moment gives 0, which isn't "soon". isHappeningNowWindow covers it, as
  // its window includes the start.
  return minutes !== null && minutes > 0 && minutes <= maxMinutes;
}

export function isHeartbeatFresh({
  lastHeartbeatAt,
  startedAt,
  nowMs = currentTime(),
  freshWithinMs = LIVE_HEARTBEAT_FRESH_MS,
  graceMs = LIVE_SESSION_HEARTBEAT_GRACE_MS,
}: Heartbeat): boolean {
  // Must come before the fallbacks below, which would treat a garbled heartbeat as one not sent
  // yet.
  if (isUnreadableTime(startedAt) || isUnreadableTime(lastHeartbeatAt)) return false;

  const startMs = parseInstant(startedAt);
  const beatMs = parseInstant(lastHeartbeatAt);
  // At 12:00, a start at 11:55:01 is 299 seconds old and passes, while 11:55 reaches the
  // 300-second limit and fails.
  if (beatMs === null) return startMs !== null && startMs <= nowMs && nowMs - startMs < graceMs;
  // A heartbeat in the future counts as fresh. Its time is from the server, and the app might not have corrected
  // this device's clock yet.
  return (startMs ?? beatMs) <= beatMs && nowMs - beatMs < freshWithinMs;
}

/**
 * The status alone proves nothing, because a session can keep the status "live" after its
 * heartbeats stop.
 */
export function isProvenLiveSession(session: LiveSessionProof): boolean {
  return trimToLowerCase(session.sessionStatus) === 'live' && isHeartbeatFresh(session);
}
