/*
 * Checks that scene interests put matching notifications first, and that the search can parse the
 * labels it suggests. Both tests build their profiles with `resolveSceneInterestProfile`, so they
 * also depend on what it infers from a passport.
 */
import { initI18n, t } from '@i18n/i18n';
import { SUPPORTED_LANGUAGES } from '@i18n/languages';

import { SCENE_CATEGORY_CATALOG } from '@/domain/profile/taste/sceneCatalogs';
import { DEFAULT_PROFILE_SCENE_PASSPORT } from '@/domain/profile/taste/scenePassport';
import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';

import { buildSceneSearchSuggestions, resolveSceneInterestProfile } from './sceneInterestProfile';
import { rankNotificationsBySceneInterest } from './sceneMatching';

const musicLover = resolveSceneInterestProfile({
  profile: { scenePassport: { ...DEFAULT_PROFILE_SCENE_PASSPORT, favoriteCategories: ['music'] } },
});

test('notifications about an interest come first, then the others, newest first', () => {
  const notifications = [
    { type: 'system', title: 'Welcome', createdAt: '2026-06-02T00:00:00Z' },
    { type: 'system', title: 'New terms', createdAt: '2026-06-03T00:00:00Z' },
    { type: 'event', title: 'Live music concert tonight', createdAt: '2026-06-01T00:00:00Z' },
  ];
  // The concert is the oldest but scores highest. The other two tie, so June 3 precedes June 2,
  // which makes the result the exact reverse.
  expect(rankNotificationsBySceneInterest(notifications, musicLover)).toEqual([...notifications].reverse());
  // `toBe` requires the very same array, not an equal copy.
  expect(rankNotificationsBySceneInterest(notifications, resolveSceneInterestProfile({}))).toBe(
    notifications,
  );
});

test.each(SUPPORTED_LANGUAGES)('the search understands all words suggested in "%s"', async (language) => {
  await initI18n(language);
  const everything = resolveSceneInterestProfile({
    profile: {
      scenePassport: {
        ...DEFAULT_PROFILE_SCENE_PASSPORT,
        favoriteCategories: SCENE_CATEGORY_CATALOG.map(({ id }) => id),
      },
    },
  });
  // Narrowing one list at a time gets each entry past the builder's slices. The cap of eight can't
  // cut it either: the largest cases are 1 + 4 + 3 and 3 + 4 + 1.
  const suggestions = [
    ...everything.favoriteCategories.map((category) => ({ ...everything, favoriteCategories: [category] })),
    ...everything.eventIntents.map((intent) => ({ ...everything, eventIntents: [intent] })),
    ...everything.venueVibes.map((vibe) => ({ ...everything, venueVibes: [vibe] })),
  ].flatMap((profile) => buildSceneSearchSuggestions(profile, t));
  // The labels are finished strings by now, so the parser meets them while English is active.
  await initI18n('en');
  const unknown = suggestions.filter(({ label }) => {
    const { residualText, subjects, genres, placeKinds, culinary, intent } = parseSceneSearchQuery(label);
    const isUnderstood =
      [...subjects, ...genres, ...placeKinds].length > 0 || culinary || intent === 'watch_party';
    // Leftover text fails a label even if another part of it was recognised.
    return residualText !== '' || !isUnderstood;
  });
  expect(unknown).toEqual([]);
});
