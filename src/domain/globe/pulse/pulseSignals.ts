import { currentDate } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { sumBy } from '@/core/values/lists';
import { readEventCount } from '@/domain/events/trust/trustedCounts';
import type { CrowdLevel } from '@/domain/search/sceneFit/crowdLevel';

export type PulseSignalInput = {
  recentPulseCount?: number;
  recentCheckinsCount?: number;
  commentsRecent?: number;
  crowdReports?: number;
  accurateVotes?: number;
  /** Only counted if `isLiveNow` is true. */
  rsvpRecent?: number;
  isLiveNow?: boolean;
  lastPulseAt?: string | null;
  sceneTags?: readonly string[];
  crowdLevel?: CrowdLevel | null;
  isVerifiedVenue?: boolean;
  isCuratorPick?: boolean;
  isLocalPick?: boolean;
  isMatchdayRelevant?: boolean;
  isWarning?: boolean;
};

export type PulseIntensity = 'none' | 'stale' | 'low' | 'medium' | 'high' | 'hot';
export type PulseFreshness = 'live' | 'fresh' | 'warm' | 'stale';
type PulseColorRole = 'stale' | 'warning' | 'watch_party' | 'nightlife' | 'curator' | 'warming' | 'verified';
export type PulseStatusKey =
  `pulseMap.status.${'stale' | 'quiet' | 'warmingUp' | 'active' | 'hot' | 'packed'}`;
export type PulseVisualOptions = { now?: Date; reduceMotion?: boolean };

type IntensityVisuals = {
  ringCount: number;
  ringRadius: number;
  animationDurationMs: number;
  labelKey?: PulseStatusKey;
};

export type PulseMapVisualState = IntensityVisuals & {
  intensity: PulseIntensity;
  freshness: PulseFreshness;
  colorRole: PulseColorRole;
  opacity: number;
  recentSignals: number;
};

export const MAX_PULSE_RING_RADIUS = 40;

const FRESHNESS_LIMITS_MINUTES: readonly [PulseFreshness, number][] = [
  ['live', 15],
  ['fresh', 45],
  ['warm', 120],
];
const OPACITY: Record<PulseFreshness, number> = { live: 1, fresh: 0.9, warm: 0.6, stale: 0.35 };

const INTENSITY_FLOORS: readonly [PulseIntensity, number][] = [
  ['hot', 10],
  ['high', 5],
  ['medium', 2],
];
const INTENSITY_VISUALS: Record<PulseIntensity, IntensityVisuals> = {
  none: { ringCount: 0, ringRadius: 0, animationDurationMs: 0 },
  stale: { ringCount: 1, ringRadius: 14, animationDurationMs: 0, labelKey: 'pulseMap.status.stale' },
  low: { ringCount: 1, ringRadius: 16, animationDurationMs: 2600, labelKey: 'pulseMap.status.quiet' },
  medium: { ringCount: 2, ringRadius: 22, animationDurationMs: 2000, labelKey: 'pulseMap.status.warmingUp' },
  high: { ringCount: 2, ringRadius: 28, animationDurationMs: 1400, labelKey: 'pulseMap.status.active' },
  hot: { ringCount: 3, ringRadius: 34, animationDurationMs: 900, labelKey: 'pulseMap.status.hot' },
};

export function sumRecentPulseSignals(input: PulseSignalInput): number {
  const { recentPulseCount, recentCheckinsCount, commentsRecent, crowdReports, accurateVotes } = input;
  const rsvps = input.isLiveNow ? input.rsvpRecent : 0;
  return sumBy(
    [recentPulseCount, recentCheckinsCount, commentsRecent, crowdReports, accurateVotes, rsvps],
    readEventCount,
  );
}

export function getPulseFreshness(
  lastPulseAt: string | null | undefined,
  now = currentDate(),
): PulseFreshness {
  const pulsedAt = parseInstant(lastPulseAt);
  if (pulsedAt === null || pulsedAt > now.getTime()) return 'stale';
  const minutes = (now.getTime() - pulsedAt) / MINUTE_MS;
  return FRESHNESS_LIMITS_MINUTES.find(([, limit]) => minutes <= limit)?.[0] ?? 'stale';
}

export function classifyPulseIntensity(input: PulseSignalInput, now = currentDate()): PulseIntensity {
  const signals = sumRecentPulseSignals(input);
  if (signals === 0) return 'none';
  if (getPulseFreshness(input.lastPulseAt, now) === 'stale') return 'stale';
  return INTENSITY_FLOORS.find(([, floor]) => signals >= floor)?.[0] ?? 'low';
}

function resolveColorRole(input: PulseSignalInput): PulseColorRole {
  const isTagged = (...tags: string[]) => tags.some((tag) => input.sceneTags?.includes(tag));
  if (input.isWarning || input.crowdLevel === 'overhyped') return 'warning';
  if (input.isMatchdayRelevant || isTagged('watch_party', 'soccer', 'sports')) return 'watch_party';
  if (isTagged('nightlife', 'reggaeton', 'latin_music')) return 'nightlife';
  if (input.isCuratorPick || input.isLocalPick || isTagged('local_favorite')) return 'curator';
  return input.crowdLevel === 'getting_active' ? 'warming' : 'verified';
}

export function getPulseMapVisualState(
  input: PulseSignalInput,
  { now = currentDate(), reduceMotion = false }: PulseVisualOptions = {},
): PulseMapVisualState {
  const intensity = classifyPulseIntensity(input, now);
  const freshness = getPulseFreshness(input.lastPulseAt, now);
  const visuals = INTENSITY_VISUALS[intensity];
  const isPacked = input.crowdLevel === 'packed' && intensity !== 'none' && intensity !== 'stale';
  return {
    intensity,
    freshness,
    colorRole: intensity === 'stale' ? 'stale' : resolveColorRole(input),
    ringCount: visuals.ringCount,
    ringRadius: Math.min(visuals.ringRadius, MAX_PULSE_RING_RADIUS),
    animationDurationMs: reduceMotion ? 0 : visuals.animationDurationMs,
    opacity: OPACITY[freshness],
    labelKey: isPacked ? 'pulseMap.status.packed' : visuals.labelKey,
    recentSignals: sumRecentPulseSignals(input),
  };
}
