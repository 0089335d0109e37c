/*
 * Measures how long a live session has run and how long it has been silent, decides from both
 * whether it is stale, and picks a user's current session from a list. The caller can pass the
 * current time, and it is handed down so that the age and the silence are measured against the
 * same moment.
 */
import { currentTime } from '@/core/time/clock';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { PulseLiveSession } from './liveSession';

// If a broadcast stops without ending properly, its status stays "live", but its heartbeat is no longer updated.

export const LIVE_SESSION_STALE_WARNING_MS = 30 * MINUTE_MS;
export const LIVE_SESSION_AUTO_END_CANDIDATE_MS = 2 * HOUR_MS;
export const LIVE_SESSION_MIN_AGE_FOR_STALE_MS = 5 * MINUTE_MS;

type Timed = Pick<PulseLiveSession, 'status' | 'startedAt' | 'lastHeartbeatAt'>;
export type UserActiveLiveSession = { session: PulseLiveSession; interrupted: boolean };

export function getLiveSessionAgeMs({ startedAt }: Timed, nowMs = currentTime()): number {
  // A start that cannot be read gives age 0, which keeps such a session below the minimum age for
  // being stale.
  return Math.max(0, nowMs - (parseInstant(startedAt) ?? nowMs));
}

export function getLiveSessionLastActivityMs(session: Timed, nowMs = currentTime()): number {
  const heartbeatMs = parseInstant(session.lastHeartbeatAt) ?? 0;
  // Without a usable heartbeat, silence counts from the start. A heartbeat ahead of the clock
  // counts as 0.
  return heartbeatMs > 0 ? Math.max(0, nowMs - heartbeatMs) : getLiveSessionAgeMs(session, nowMs);
}

export function isStaleLiveSession(
  session: Timed,
  nowMs = currentTime(),
  idleMs = LIVE_SESSION_STALE_WARNING_MS,
): boolean {
  return (
    session.status === 'live' &&
    getLiveSessionAgeMs(session, nowMs) >= LIVE_SESSION_MIN_AGE_FOR_STALE_MS &&
    getLiveSessionLastActivityMs(session, nowMs) >= idleMs
  );
}

export function resolveUserActiveLiveSession(
  sessions: readonly PulseLiveSession[],
  nowMs = currentTime(),
): UserActiveLiveSession | null {
  // The filter makes a new array, so the sort leaves the caller's list alone. The latest start
  // comes first.
  const [session] = sessions
    .filter(({ status }) => status === 'live')
    .sort((a, b) => (parseInstant(b.startedAt) ?? 0) - (parseInstant(a.startedAt) ?? 0));
  return session ? { session, interrupted: isStaleLiveSession(session, nowMs) } : null;
}
