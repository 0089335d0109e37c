/*
 * Sums up a member's tastes and activity as a short title and up to two chips. Both start from the
 * same primary scene: the title combines it with a role derived from event counts, and the chips
 * leave it out so that it isn't told twice. Scenes and tastes are compared as stored labels and
 * translated only at the end, since the comparisons would fail on translated text.
 */
import { getCurrentLanguage } from '@i18n/i18n';
import { DEFAULT_APP_LANGUAGE } from '@i18n/languages';
import type { Translate } from '@i18n/translationKey';

import { collapseWhitespace, trimToLowerCase } from '@/core/text/trim';
import { PRESET_ONBOARDING_INTERESTS } from '@/domain/onboarding/interestCatalog';

import { localizeSceneLabel, SCENE_CATEGORY_CATALOG, SCENE_VENUE_VIBE_CATALOG } from './sceneCatalogs';

/** Interests and tribes are the stored labels: in English, or in the member's own words. */
export interface SceneIdentitySource {
  interests: readonly string[];
  tribes: readonly string[];
  eventsJoined: number;
  eventsCreated: number;
  eventIntents?: readonly string[];
  favoriteCategories?: readonly string[];
  isUpForRandom?: boolean;
}

const OFFERED_TASTES = [
  ...SCENE_CATEGORY_CATALOG,
  ...SCENE_VENUE_VIBE_CATALOG,
  ...PRESET_ONBOARDING_INTERESTS,
];
const MAX_CHIPS = 2;
/**
 * The order is a ranking, as the first scene with a matching fragment wins. The names must equal
 * labels in SCENE_CATEGORY_CATALOG, or they can't be translated or recognized among the tastes.
 */
const SCENES = [
  { name: 'Nightlife', fragments: ['night', 'lounge', 'rooftop'] },
  { name: 'Sports', fragments: ['sport', 'football', 'match'] },
  { name: 'Music', fragments: ['music', 'concert', 'live'] },
  { name: 'Wellness', fragments: ['wellness', 'yoga'] },
] as const;

/**
 * "Techno Vibes" becomes "Techno". The pattern needs a space before the word, so a tribe called
 * just "Vibes" keeps its name.
 */
const withoutVibe = (tribe: string) => collapseWhitespace(tribe).replace(/\s+vibes?$/i, '');

function resolvePrimaryScene({ interests, tribes }: SceneIdentitySource): string {
  const words = [...interests, ...tribes].map(trimToLowerCase).join(' ');
  // Fragments also match inside words, as "match" does in "matchday". "Live music" together with
  // "Night owls" gives Nightlife, because that scene is tested before Music.
  const scene = SCENES.find(({ fragments }) => fragments.some((fragment) => words.includes(fragment)));
  return scene?.name ?? (interests[0]?.trim() || withoutVibe(tribes[0] ?? ''));
}

function resolveSceneRole({ eventsJoined, eventsCreated }: SceneIdentitySource) {
  // Hosting outranks attending: 3 created events make a host, however many were joined. Otherwise
  // 25 or more joined give "regular", 1 to 7 give "fan", and 0 or 8 to 24 give "explorer".
  if (eventsCreated >= 3) return 'host';
  if (eventsJoined >= 25) return 'regular';
  return eventsJoined >= 1 && eventsJoined < 8 ? 'fan' : 'explorer';
}

export function resolveSceneIdentityTitle(source: SceneIdentitySource, t: Translate): string | null {
  const scene = resolvePrimaryScene(source);
  if (!scene) return null;
  const role = t(`profile.sceneIdentity.role.${resolveSceneRole(source)}`);
  return t('profile.sceneIdentity.pattern', { scene: localizeSceneLabel(scene, t), role });
}

function resolveHabit({ isUpForRandom, eventIntents = [] }: SceneIdentitySource) {
  if (isUpForRandom) return 'spontaneousPlanner';
  if (eventIntents.includes('rooftops')) return 'rooftopRegular';
  return eventIntents.includes('watch_parties') ? 'watchPartyRegular' : null;
}

/**
 * Only English capitalizes a taste within a phrase. In every language, abbreviations such as "DJ" keep their capitals,
 * and so do names: the World Cup, or a member's own word such as "Beyoncé".
 */
export function nameTaste(taste: string, t: Translate): string {
  const label = localizeSceneLabel(taste, t);
  // An unchanged label alone doesn't prove a member's own word, since a translation can be spelled
  // like the English, so the offered labels are checked too.
  const isOwnWord = label === taste && !OFFERED_TASTES.some((offered) => offered.label === taste);
  const isName = isOwnWord || taste === 'World Cup';
  return isName || getCurrentLanguage() === DEFAULT_APP_LANGUAGE
    ? label
    : label.replace(/^\p{Lu}(?=\p{Ll})/u, (letter) => letter.toLowerCase());
}

export function buildSceneIdentityChips(source: SceneIdentitySource, t: Translate): string[] {
  const { interests, tribes, favoriteCategories = [] } = source;
  const habit = resolveHabit(source);
  // Filtering the catalog puts the categories in catalog order, whatever order the member chose,
  // and drops unknown ids.
  const categories = SCENE_CATEGORY_CATALOG.filter(({ id }) => favoriteCategories.includes(id));
  const primary = trimToLowerCase(resolvePrimaryScene(source));
  const tastes = [...categories.map(({ label }) => label), ...interests, ...tribes.map(withoutVibe)].filter(
    (taste) => taste.trim() !== '' && trimToLowerCase(taste) !== primary,
  );
  // Leave out "Food" after "Food & Drink".
  const told = tastes.filter((taste, position) =>
    tastes
      .slice(0, position)
      .every((earlier) => !trimToLowerCase(earlier).startsWith(trimToLowerCase(taste))),
  );
  // The habit comes first, so it leaves room for only one taste.
  return [
    ...(habit ? [t(`profile.sceneIdentity.${habit}`)] : []),
    ...told.map((taste) => t('profile.sceneIdentity.fanOf', { label: nameTaste(taste, t) })),
  ].slice(0, MAX_CHIPS);
}
