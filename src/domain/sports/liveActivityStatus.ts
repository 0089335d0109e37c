import { HOUR_MS } from '@/core/time/durations';

export type LiveMatchPhase =
  | 'scheduled'
  | 'pregame'
  | 'delayed'
  | 'live'
  | 'halftime'
  | 'suspended'
  | 'postponed'
  | 'cancelled'
  | 'final';

/** What a match's lock-screen activity may do in a phase. */
export interface LiveMatchActivityPolicy {
  phase: LiveMatchPhase;
  status: LiveMatchPhase;
  statusLabel: string;
  mayStart: boolean;
  updatesScoreAndClock: boolean;
  remainsActive: boolean;
  endWithDismissalDelay: boolean;
  endsImmediately: boolean;
}

const PHASES: { phase: LiveMatchPhase; label: string; words: string[] }[] = [
  { phase: 'scheduled', label: 'Scheduled', words: ['upcoming', 'fixture', 'not_started'] },
  { phase: 'pregame', label: 'Pregame', words: ['pre_game', 'starting_soon', 'warmup'] },
  { phase: 'delayed', label: 'Delayed', words: ['delay'] },
  {
    phase: 'live',
    label: 'Live',
    words: ['in_progress', 'inprogress', 'playing', '1h', '2h', 'period1', 'period2'],
  },
  { phase: 'halftime', label: 'Halftime', words: ['half_time', 'ht', 'intermission', 'break'] },
  { phase: 'suspended', label: 'Suspended', words: ['pause', 'paused'] },
  { phase: 'postponed', label: 'Postponed', words: ['ppd'] },
  { phase: 'cancelled', label: 'Cancelled', words: ['canceled', 'abandoned'] },
  {
    phase: 'final',
    label: 'Final',
    words: ['ended', 'ft', 'full_time', 'finished', 'complete', 'completed'],
  },
];

/** For a status that is none of the known words. */
const PHASE_FRAGMENTS: [fragment: RegExp, phase: LiveMatchPhase][] = [
  [/live/, 'live'],
  [/final|end/, 'final'],
  [/cancel/, 'cancelled'],
  [/postpone/, 'postponed'],
];

const TERMINAL_PHASES: LiveMatchPhase[] = ['postponed', 'cancelled', 'final'];
const SCORED_PHASES: LiveMatchPhase[] = ['live', 'halftime', 'suspended', 'final'];

const ASSUMED_DURATION_MS = 3 * HOUR_MS;
const STARTING_SOON_WINDOW_MS = 2 * HOUR_MS;

export function mapBackendMatchStatusToPhase(status: string | null | undefined): LiveMatchPhase {
  const word = (status ?? '')
    .trim()
    .toLowerCase()
    .replace(/[\s-]+/g, '_');
  return (
    PHASES.find(({ phase, words }) => phase === word || words.includes(word))?.phase ??
    PHASE_FRAGMENTS.find(([fragment]) => fragment.test(word))?.[1] ??
    'scheduled'
  );
}

export function isTerminalLiveMatchPhase(phase: LiveMatchPhase): boolean {
  return TERMINAL_PHASES.includes(phase);
}

export function getLiveMatchActivityPolicy(status: string | null | undefined): LiveMatchActivityPolicy {
  const phase = mapBackendMatchStatusToPhase(status);
  const isOver = isTerminalLiveMatchPhase(phase);
  return {
    phase,
    status: phase,
    statusLabel: PHASES.find((entry) => entry.phase === phase)?.label ?? phase,
    mayStart: !isOver,
    updatesScoreAndClock: SCORED_PHASES.includes(phase),
    remainsActive: !isOver,
    endWithDismissalDelay: isOver,
    endsImmediately: false,
  };
}

interface KickoffStatus {
  status: LiveMatchPhase;
  statusLabel: string;
}

function statusBeforeKickoff(msToKickoff: number, startingSoonWindowMs: number): KickoffStatus {
  return msToKickoff <= startingSoonWindowMs
    ? { status: 'pregame', statusLabel: 'Kicks off soon' }
    : { status: 'scheduled', statusLabel: 'Upcoming' };
}

export function computeKickoffRelativeStatus(
  kickoffMs: number,
  nowMs: number,
  { assumedDurationMs = ASSUMED_DURATION_MS, startingSoonWindowMs = STARTING_SOON_WINDOW_MS } = {},
): KickoffStatus & { phase: LiveMatchPhase } {
  if (nowMs >= kickoffMs + assumedDurationMs)
    return { status: 'final', statusLabel: 'Final', phase: 'final' };
  if (nowMs >= kickoffMs) return { status: 'live', statusLabel: 'Live now', phase: 'live' };
  const before = statusBeforeKickoff(kickoffMs - nowMs, startingSoonWindowMs);
  return { ...before, phase: before.status };
}

/** Without a live feed nothing may claim that a match is under way, so the status goes stale at kick-off. */
export function computeUnverifiedKickoffActivityStatus(
  kickoffMs: number,
  nowMs: number,
  { startingSoonWindowMs = STARTING_SOON_WINDOW_MS } = {},
): KickoffStatus & { isStale: boolean; stopClockTracking: boolean } {
  if (!Number.isFinite(kickoffMs) || kickoffMs <= 0 || nowMs >= kickoffMs) {
    return {
      status: 'scheduled',
      statusLabel: 'Match status unavailable',
      isStale: true,
      stopClockTracking: true,
    };
  }
  return {
    ...statusBeforeKickoff(kickoffMs - nowMs, startingSoonWindowMs),
    isStale: false,
    stopClockTracking: false,
  };
}
