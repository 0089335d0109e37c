/*
 * Decides which theme and effect an event is presented with. `buildEventPresentation` makes the
 * record from form input, `readEventPresentationFromSourcePayload` reads it back from untyped
 * data, and `resolveEventPresentationTheme` picks the theme to show. The flag `explicitTheme`
 * links these steps: without it, the vibe tags outweigh the stored theme.
 */
import { isKeyOf, isOneOf, isRecord, readNumber, readRecord } from '@/core/values/read';

const THEMES = {
  night_glow: { label: 'Night Glow', colors: ['#0B1026', '#1B2A5E', '#3B2E7A'] },
  garden_party: { label: 'Garden Party', colors: ['#0E2418', '#1E4D33', '#2F6B45'] },
  disco: { label: 'Disco', colors: ['#2A0A2E', '#5B1B66', '#7A2BD8'] },
  game_day: { label: 'Game Day', colors: ['#081C14', '#0F3D2E', '#14532D'] },
  sunset: { label: 'Sunset', colors: ['#2B0F1E', '#7A2A3A', '#C85A2A'] },
  house_party: { label: 'House Party', colors: ['#241026', '#5B2A4A', '#A44A3F'] },
  minimal: { label: 'Minimal', colors: ['#0A0A0F', '#12121A', '#1C1C28'] },
} as const;

export type EventThemeId = keyof typeof THEMES;

/**
 * `satisfies` rejects an id that isn't in `THEMES`, but it doesn't notice a missing one. A new
 * theme has to be added to both lists.
 */
export const EVENT_THEME_IDS = [
  'night_glow',
  'garden_party',
  'disco',
  'game_day',
  'sunset',
  'house_party',
  'minimal',
] as const satisfies EventThemeId[];

/** Some events have one of these effects stored. No form offers them, because no page draws them yet. */
export const EVENT_EFFECT_OPTIONS = [
  { id: 'none', label: 'None' },
  { id: 'bubbles', label: 'Bubbles' },
  { id: 'confetti_drift', label: 'Confetti' },
  { id: 'soft_sparkles', label: 'Sparkles' },
  { id: 'gradient_sweep', label: 'Gradient Sweep' },
] as const;
/**
 * Derived from the options, so a new option also extends `EventEffectId` and the check in
 * `isEventEffectId`.
 */
export const EVENT_EFFECT_IDS = EVENT_EFFECT_OPTIONS.map(({ id }) => id);
export type EventEffectId = (typeof EVENT_EFFECT_IDS)[number];
export const DEFAULT_EVENT_THEME_ID = 'minimal';
export const DEFAULT_EVENT_EFFECT_ID = 'none';
export const EVENT_PRESENTATION_VERSION = 1;

export interface EventPresentation {
  themeId: EventThemeId;
  effectId: EventEffectId;
  themeVersion: number;
  /** True if the host picked the theme, false if it follows the vibe tags. */
  explicitTheme: boolean;
}

/** If several themes match, the first one here wins, whatever the order of the event's tags. */
export const EVENT_THEME_VIBE_RULES: readonly [EventThemeId, readonly string[]][] = [
  [
    'game_day',
    ['game day', 'team spirit', 'watch party', 'bar watch', 'loud crowd', 'world cup', 'supporters'],
  ],
  ['night_glow', ['dj set', 'after dark', 'late night', 'nightlife']],
  ['disco', ['dance', 'disco', 'high energy', 'concert', 'live music']],
  ['sunset', ['sunset', 'golden hour', 'rooftop', 'day party']],
  ['house_party', ['house party', 'pregame']],
  ['garden_party', ['outdoor', 'garden', 'family friendly', 'picnic']],
  ['minimal', ['minimal', 'wellness', 'casual']],
];

export function isEventEffectId(value: unknown): value is EventEffectId {
  return isOneOf(value, EVENT_EFFECT_IDS);
}

export function isEventThemeId(value: unknown): value is EventThemeId {
  return isKeyOf(THEMES, value);
}

/**
 * Takes any value. An unknown id gives the label and colors of 'minimal', and the returned `id` is
 * then 'minimal' too, which lets the payload reader use it to get a valid id.
 */
export function resolveEventTheme(value: unknown) {
  const id = isEventThemeId(value) ? value : DEFAULT_EVENT_THEME_ID;
  return { id, ...THEMES[id] };
}

/**
 * A tag has to equal a vibe as a whole, apart from case and outer spaces: ' Rooftop ' gives
 * 'sunset', but 'rooftop bar' matches nothing. The tags 'disco' and 'after dark' together give
 * 'night_glow', whose rule comes earlier.
 */
export function recommendEventThemeFromVibes(vibeTags: readonly string[]): EventThemeId {
  const tags = vibeTags.map((tag) => tag.trim().toLowerCase());
  const rule = EVENT_THEME_VIBE_RULES.find(([, vibes]) => vibes.some((vibe) => tags.includes(vibe)));
  return rule?.[0] ?? DEFAULT_EVENT_THEME_ID;
}

type PresentationInput = { themeId?: string; effectId?: string; vibeTags?: readonly string[] };

/**
 * Empty ids and an empty tag list count as no input.
 */
export function hasEventPresentationInput({ themeId, effectId, vibeTags = [] }: PresentationInput): boolean {
  return Boolean(themeId || effectId) || vibeTags.length > 0;
}

/**
 * Only a known theme id counts as the host's pick. A theme recommended from the tags is stored
 * with `explicitTheme` false, so it can still change when the tags do.
 */
export function buildEventPresentation({ themeId, effectId, vibeTags = [] }: PresentationInput) {
  return {
    themeId: themeId ?? recommendEventThemeFromVibes(vibeTags),
    effectId: effectId ?? DEFAULT_EVENT_EFFECT_ID,
    themeVersion: EVENT_PRESENTATION_VERSION,
    explicitTheme: isEventThemeId(themeId),
  };
}

/**
 * Gives undefined if the payload holds no presentation record. Otherwise each unusable field gets
 * its own default, so one bad field doesn't discard the others. `explicitTheme` has to be exactly
 * true, and a value such as 'true' or 1 counts as false.
 */
export function readEventPresentationFromSourcePayload(
  sourcePayload: unknown,
): EventPresentation | undefined {
  const { presentation } = readRecord(sourcePayload);
  if (!isRecord(presentation)) return undefined;
  return {
    themeId: resolveEventTheme(presentation.themeId).id,
    effectId: isEventEffectId(presentation.effectId) ? presentation.effectId : DEFAULT_EVENT_EFFECT_ID,
    themeVersion: readNumber(presentation.themeVersion) ?? EVENT_PRESENTATION_VERSION,
    explicitTheme: presentation.explicitTheme === true,
  };
}

export function resolveEventPresentationTheme(
  presentation?: EventPresentation,
  vibeTags: readonly string[] = [],
): EventThemeId {
  // With a stored 'disco' that the host didn't pick and the tag 'picnic', the result is
  // 'garden_party'. Without tags, the stored theme stays.
  if (!presentation?.explicitTheme && vibeTags.length > 0) return recommendEventThemeFromVibes(vibeTags);
  return presentation?.themeId ?? DEFAULT_EVENT_THEME_ID;
}
