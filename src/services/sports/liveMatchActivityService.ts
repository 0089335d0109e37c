import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { createQueue } from '@/core/async/queue';
import { MINUTE_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';
import { parseJson } from '@/core/values/read';
import {
  computeUnverifiedKickoffActivityStatus,
  getLiveMatchActivityPolicy,
} from '@/domain/sports/liveActivityStatus';
import { loadMatchActivityFacility } from '@/platform/notifications/matchActivity';
import type {
  MatchActivityContent,
  MatchActivityFacility,
} from '@/platform/notifications/matchActivityTypes';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { LiveMatchActivityError, mapNativeError } from './liveMatchActivityError';

export interface LiveMatchActivityStartInput extends MatchActivityContent {
  matchId: string;
  kickoffAtMs: number;
  deepLink: string;
}

export type LiveMatchActivityUpdate = Pick<
  LiveMatchActivityStartInput,
  'matchId' | 'status' | 'statusLabel' | 'isStale' | 'updatedAt'
> &
  Partial<Pick<MatchActivityContent, 'homeScore' | 'awayScore' | 'period' | 'clock'>>;

export type LiveMatchActivityFinalState = LiveMatchActivityUpdate & { isFinal: true };

type RunningActivity = LiveMatchActivityStartInput & { activityId: string };

// Activities outlive the app's process, and the system does not say which match each one shows.
const STORAGE_KEY = 'oravine:match-activities:v1';
const KICKOFF_TICK_MS = MINUTE_MS;

const kickoffTimers = new Map<string, ReturnType<typeof setInterval>>();
const inTurn = createQueue();

function localize(content: MatchActivityContent): MatchActivityContent {
  return { ...content, statusLabel: translateKnownCopy(content.statusLabel, t) };
}

/** Runs one change at a time on the activities that are still on screen, keyed by match, and stores the result. */
function withActivities<T>(
  change: (running: Map<string, RunningActivity>, facility: MatchActivityFacility) => Promise<T>,
): Promise<T> {
  return inTurn(async () => {
    const facility = await loadMatchActivityFacility();
    if (!facility)
      throw new LiveMatchActivityError('unsupported', 'Live Activities are not supported on this device');

    const stored = parseJson(await keyValueStorage.getItem(STORAGE_KEY));
    const known: (RunningActivity | null)[] = Array.isArray(stored) ? stored : [];
    const onScreen = facility.listActivityIds();
    const running = new Map(
      known.flatMap((activity) =>
        activity && onScreen.includes(activity.activityId) ? [[activity.matchId, activity] as const] : [],
      ),
    );

    const result = await change(running, facility);
    await keyValueStorage.setItem(STORAGE_KEY, JSON.stringify([...running.values()]));
    return result;
  }).catch((error: unknown) => {
    throw mapNativeError(error);
  });
}

function stopKickoffTimer(matchId: string): void {
  clearInterval(kickoffTimers.get(matchId));
  kickoffTimers.delete(matchId);
}

function startKickoffTimer(matchId: string, kickoffAtMs: number): void {
  stopKickoffTimer(matchId);
  if (!Number.isFinite(kickoffAtMs) || kickoffAtMs <= 0) return;
  kickoffTimers.set(
    matchId,
    setInterval(() => void tickKickoffRelative(matchId, kickoffAtMs), KICKOFF_TICK_MS),
  );
}

async function tickKickoffRelative(matchId: string, kickoffAtMs: number): Promise<void> {
  const { stopClockTracking, ...status } = computeUnverifiedKickoffActivityStatus(kickoffAtMs, Date.now());
  if (stopClockTracking) stopKickoffTimer(matchId);
  await update({ matchId, ...status, updatedAt: nowIso() }).catch(() => stopKickoffTimer(matchId));
}

async function isSupported(): Promise<boolean> {
  return (await loadMatchActivityFacility()) !== null;
}

async function areActivitiesEnabled(): Promise<boolean> {
  return (await loadMatchActivityFacility())?.areEnabled() ?? false;
}

async function getActiveMatchIds(): Promise<string[]> {
  return (await isSupported()) ? withActivities(async (running) => [...running.keys()]) : [];
}

function openActivity(facility: MatchActivityFacility, input: LiveMatchActivityStartInput): string {
  try {
    return facility.start(localize(input), input.deepLink);
  } catch (error) {
    throw facility.areEnabled()
      ? error
      : new LiveMatchActivityError('activities_disabled', 'Live Activities are turned off');
  }
}

/** Answers the activity's id. Starting a match that already has one refreshes it. */
function start(input: LiveMatchActivityStartInput): Promise<string> {
  return withActivities(async (running, facility) => {
    const policy = getLiveMatchActivityPolicy(input.status);
    if (!policy.mayStart) throw new LiveMatchActivityError('already_final', 'This match is over');

    const existingId = running.get(input.matchId)?.activityId;
    if (existingId) await facility.update(existingId, localize(input));
    const activityId = existingId ?? openActivity(facility, input);
    running.set(input.matchId, { ...input, activityId });

    // The clock only stands in for a live feed; it must not overwrite one.
    if (policy.updatesScoreAndClock) stopKickoffTimer(input.matchId);
    else startKickoffTimer(input.matchId, input.kickoffAtMs);
    return activityId;
  });
}

function update(change: LiveMatchActivityUpdate): Promise<void> {
  if (getLiveMatchActivityPolicy(change.status).updatesScoreAndClock) stopKickoffTimer(change.matchId);
  return withActivities(async (running, facility) => {
    const activity = running.get(change.matchId);
    if (!activity) throw new LiveMatchActivityError('not_found', 'This match has no Live Activity');
    const updated = { ...activity, ...change };
    await facility.update(activity.activityId, localize(updated));
    running.set(change.matchId, updated);
  });
}

async function end(matchId: string, finalState?: LiveMatchActivityFinalState): Promise<void> {
  if (!(await isSupported())) return;
  await withActivities(async (running, facility) => {
    stopKickoffTimer(matchId);
    const activity = running.get(matchId);
    if (activity)
      await facility.end(activity.activityId, finalState && localize({ ...activity, ...finalState }));
    running.delete(matchId);
  });
}

async function stopAll(): Promise<void> {
  if (!(await isSupported())) return;
  await withActivities(async (running, facility) => {
    for (const matchId of kickoffTimers.keys()) stopKickoffTimer(matchId);
    await Promise.all(facility.listActivityIds().map((activityId) => facility.end(activityId)));
    running.clear();
  });
}

export const liveMatchActivityService = {
  isSupported,
  areActivitiesEnabled,
  getActiveMatchIds,
  start,
  update,
  end,
  stopAll,
};
