import { parseInstantMs, parseOptionalString, parseWord } from '../rowValues';
import { HAPPENING_NOW_MAX_DURATION_MS, STARTING_SOON_MAX_MINUTES } from './eventTimeStatus';

export const LIVE_HEARTBEAT_FRESH_MS = 30 * 60_000;
/** How long a session that has sent no heartbeat yet counts as live. */
export const LIVE_SESSION_HEARTBEAT_GRACE_MS = 5 * 60_000;

export type EventScheduleBadge = 'live' | 'happening_now' | 'starting_soon';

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

/** A time that was given but cannot be read proves nothing, where a missing one takes a default. */
function isUnreadableTime(value: unknown): boolean {
  return parseOptionalString(value) !== undefined && parseInstantMs(value) === undefined;
}

/** Negative once the event has started. */
export function startsInMinutes(startTime: string | null | undefined, nowMs = Date.now()): number | null {
  const startMs = parseInstantMs(startTime);
  return startMs === undefined ? null : (startMs - nowMs) / 60_000;
}

export function isHappeningNowWindow({ startsAt, endsAt, nowMs = Date.now() }: ScheduleWindow): boolean {
  const startMs = parseInstantMs(startsAt);
  if (startMs === undefined || isUnreadableTime(endsAt)) return false;
  const endMs = parseInstantMs(endsAt) ?? startMs + HAPPENING_NOW_MAX_DURATION_MS;
  return startMs <= nowMs && nowMs <= endMs;
}

export function isStartingSoonWindow({
  startsAt,
  nowMs,
  maxMinutes = STARTING_SOON_MAX_MINUTES,
}: ScheduleWindow & { maxMinutes?: number }): boolean {
  const minutes = startsInMinutes(startsAt, nowMs);
  return minutes !== null && minutes > 0 && minutes <= maxMinutes;
}

export function isHeartbeatFresh({
  lastHeartbeatAt,
  startedAt,
  nowMs = Date.now(),
  freshWithinMs = LIVE_HEARTBEAT_FRESH_MS,
  graceMs = LIVE_SESSION_HEARTBEAT_GRACE_MS,
}: Heartbeat): boolean {
  if (isUnreadableTime(startedAt) || isUnreadableTime(lastHeartbeatAt)) return false;

  const startMs = parseInstantMs(startedAt);
  const beatMs = parseInstantMs(lastHeartbeatAt);
  if (beatMs === undefined) return startMs !== undefined && startMs <= nowMs && nowMs - startMs < graceMs;
  return (startMs ?? beatMs) <= beatMs && beatMs <= nowMs && nowMs - beatMs < freshWithinMs;
}

export function isProvenLiveSession(session: LiveSessionProof): boolean {
  return parseWord(session.sessionStatus) === 'live' && isHeartbeatFresh(session);
}

export function resolveEventScheduleBadge({
  liveSession,
  ...schedule
}: ScheduleWindow & { liveSession?: LiveSessionProof | null }): EventScheduleBadge | null {
  if (liveSession && isProvenLiveSession({ ...liveSession, nowMs: schedule.nowMs })) return 'live';
  if (isHappeningNowWindow(schedule)) return 'happening_now';
  return isStartingSoonWindow(schedule) ? 'starting_soon' : null;
}
