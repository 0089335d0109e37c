export type LiveHostPhase =
  | 'idle'
  /** The app requests permissions, and asks the backend for an earlier broadcast that is still running. */
  | 'asking'
  | 'countdown'
  | 'starting'
  /** The host returns to an earlier broadcast. */
  | 'resuming'
  | 'live'
  | 'reconnecting'
  | 'ending'
  /** The host ended the broadcast, but the backend hasn't confirmed it yet. */
  | 'unconfirmed'
  | 'over';

const STEPS = {
  ask: { idle: 'asking' },
  refuse: { asking: 'idle' },
  countDown: { asking: 'countdown' },
  cancelCountdown: { countdown: 'idle' },
  start: { countdown: 'starting' },
  resume: { idle: 'resuming', live: 'reconnecting' },
  connect: { starting: 'live', resuming: 'live', reconnecting: 'live' },
  end: { idle: 'ending', live: 'ending', reconnecting: 'ending', unconfirmed: 'ending' },
  fail: { starting: 'idle', resuming: 'idle', reconnecting: 'live' },
  failToEnd: { ending: 'unconfirmed' },
  finish: { live: 'over', reconnecting: 'over', ending: 'over', unconfirmed: 'over' },
} as const satisfies Record<string, Partial<Record<LiveHostPhase, LiveHostPhase>>>;

export type LiveHostStep = keyof typeof STEPS;

/** A step that comes too early or too late changes nothing. */
export function moveLiveHost(phase: LiveHostPhase, step: LiveHostStep): LiveHostPhase {
  const next: Partial<Record<LiveHostPhase, LiveHostPhase>> = STEPS[step];
  return next[phase] ?? phase;
}

export const isLiveHostConnecting = (phase: LiveHostPhase) =>
  phase === 'starting' || phase === 'resuming' || phase === 'reconnecting';

export const isLiveHostOnAir = (phase: LiveHostPhase) => phase === 'live' || phase === 'reconnecting';

export const showsLiveHost = (phase: LiveHostPhase) =>
  phase !== 'idle' && phase !== 'asking' && phase !== 'countdown';
