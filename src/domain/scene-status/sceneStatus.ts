import { currentTime } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { type Instant, parseInstant } from '@/core/time/instants';
import { getZonedParts, zonedTimeToInstant } from '@/core/time/zones';
import { isFiniteNumber, isOneOf } from '@/core/values/read';

export const SCENE_STATUS_INTENTS = [
  'outside_tonight',
  'looking_for_plans',
  'down_for_random',
  'maybe_later',
  'already_out',
] as const;
export type SceneStatusIntent = (typeof SCENE_STATUS_INTENTS)[number];

export const SCENE_STATUS_AUDIENCES = ['mutuals', 'followers'] as const;
export type SceneStatusAudience = (typeof SCENE_STATUS_AUDIENCES)[number];

export const SCENE_STATUS_MAX_GENRE_TAGS = 3;
const SCENE_STATUS_MIN_LIFETIME_MINUTES = 15;
const SCENE_STATUS_MAX_LIFETIME_MINUTES = 24 * 60;
const ALL_DAY_MINUTES = 12 * 60;
const NIGHT_END_HOUR = 6;
const SCENE_STATUS_DEFAULT_DURATION_MINUTES = 180;

export type SceneStatus = {
  intent: SceneStatusIntent;
  cityKey: string;
  cityName: string;
  genreTags: string[];
  audience: SceneStatusAudience;
  startsAt: string;
  expiresAt: string;
};

export type SceneStatusDraft = Omit<SceneStatus, 'startsAt' | 'expiresAt'> & { durationMinutes: number };

export type VisibleSceneStatus = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  intent: SceneStatusIntent;
  cityName: string;
  genreTags: string[];
  expiresAt: string;
  relationship: 'mutual' | 'follower';
};

export const isSceneStatusIntent = (value: unknown) => isOneOf(value, SCENE_STATUS_INTENTS);
export const isSceneStatusAudience = (value: unknown) => isOneOf(value, SCENE_STATUS_AUDIENCES);

export function isSceneStatusExpired(expiresAt: string, now: Instant = currentTime()): boolean {
  return (parseInstant(expiresAt) ?? -Infinity) <= Number(now);
}

export function clampSceneStatusDurationMinutes(minutes: unknown): number {
  if (!isFiniteNumber(minutes)) return SCENE_STATUS_DEFAULT_DURATION_MINUTES;
  return Math.min(
    Math.max(Math.round(minutes), SCENE_STATUS_MIN_LIFETIME_MINUTES),
    SCENE_STATUS_MAX_LIFETIME_MINUTES,
  );
}

function minutesUntilLocalHour(hour: number, now: Instant): number {
  const { year, month, day } = getZonedParts(now);
  const today = zonedTimeToInstant({ year, month, day, hour });
  const next = today > Number(now) ? today : zonedTimeToInstant({ year, month, day: day + 1, hour });
  return clampSceneStatusDurationMinutes(Math.ceil((next - Number(now)) / MINUTE_MS));
}

export function getSceneStatusDurationPresets(now: Instant = currentTime()) {
  const presets = [
    { name: 'next3Hours', minutes: SCENE_STATUS_DEFAULT_DURATION_MINUTES },
    { name: 'tonight', minutes: minutesUntilLocalHour(NIGHT_END_HOUR, now) },
    { name: 'until2am', minutes: minutesUntilLocalHour(2, now) },
    { name: 'allDay', minutes: ALL_DAY_MINUTES },
  ] as const;
  return presets.filter(
    ({ minutes }, index) => presets.findIndex((preset) => preset.minutes === minutes) === index,
  );
}

export function clampSceneStatusGenreTags(tags: readonly string[]): string[] {
  const spellings = new Map<string, string>();
  for (const tag of tags.map((text) => text.trim()))
    if (tag && !spellings.has(tag.toLowerCase())) spellings.set(tag.toLowerCase(), tag);
  return [...spellings.values()].slice(0, SCENE_STATUS_MAX_GENRE_TAGS);
}

/** The people who are easiest to join come first. */
const GROUP_ORDER: readonly SceneStatusIntent[] = [
  'looking_for_plans',
  'down_for_random',
  'outside_tonight',
  'already_out',
  'maybe_later',
];

export function groupVisibleSceneStatusesByIntent(
  statuses: readonly Pick<VisibleSceneStatus, 'intent' | 'displayName'>[],
): { intent: SceneStatusIntent; names: string[] }[] {
  return GROUP_ORDER.map((intent) => ({
    intent,
    names: statuses.filter((status) => status.intent === intent).map(({ displayName }) => displayName),
  })).filter(({ names }) => names.length > 0);
}
