/*
 * Prepares a host's past and running sessions for the manage list. Very short sessions without
 * clips are removed first, the rest are merged where they look like parts of one broadcast, and a
 * separate function picks the translation key of each badge.
 */
import { MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';

import type { PulseLiveSession } from './liveSession';

const EMPTY_SESSION_MAX_MS = 2 * MINUTE_MS;
/**
 * The first 16 characters of an ISO time reach to the minute, so the seconds don't separate two
 * sessions.
 */
const TO_THE_MINUTE = 'yyyy-mm-ddThh:mm'.length;

type Listed = Pick<PulseLiveSession, 'id' | 'status' | 'clipCount' | 'cityKey' | 'startedAt' | 'endedAt'>;

function isFalseStart({ status, clipCount, startedAt, endedAt }: Listed): boolean {
  const startMs = parseInstant(startedAt);
  // An ended session without an end time gets a length of 0, and so counts as a false start if it
  // has no clips.
  const endMs = parseInstant(endedAt ?? startedAt);
  if (status !== 'ended' || clipCount > 0 || startMs === null || endMs === null) return false;
  return endMs - startMs <= EMPTY_SESSION_MAX_MS;
}

/**
 * A bad connection can split a broadcast into several empty sessions. So ended sessions without clips count as one if
 * they started in the same city and minute.
 */
export function filterLiveSessionsForManageDisplay<Session extends Listed>(sessions: readonly Session[]) {
  // Running sessions and those with clips use their own id as the key, so they aren't merged with
  // a different session.
  return uniqueBy(
    sessions.filter((session) => !isFalseStart(session)),
    ({ id, status, clipCount, cityKey, startedAt }) =>
      status === 'ended' && clipCount === 0 ? `${cityKey}:${startedAt.slice(0, TO_THE_MINUTE)}` : id,
  );
}

export function resolveLiveSessionDisplayBadge({ status, clipCount }: PulseLiveSession, isStale: boolean) {
  if (status === 'live')
    return isStale ? 'create.manageExtras.liveSessionStaleBadge' : 'create.manageExtras.liveSessionLiveBadge';
  // Reached by each status other than "live", including "removed". The stale flag has no effect
  // here.
  return clipCount > 0 ? 'create.manageExtras.liveSessionEndedBadge' : 'create.manage.liveWithoutDetails';
}
