import { DEFAULT_PROFILE_SCENE_PASSPORT } from '@/domain/profile/taste/scenePassport';

import { buildSceneSearchSuggestions, resolveSceneInterestProfile } from './sceneInterestProfile';
import { rankNotificationsBySceneInterest } from './sceneMatching';

const musicLover = resolveSceneInterestProfile({
  profile: { scenePassport: { ...DEFAULT_PROFILE_SCENE_PASSPORT, favoriteCategories: ['music'] } },
});

test('notifications about an interest come first, and the rest newest first', () => {
  const notifications = [
    { type: 'system', title: 'Welcome', createdAt: '2026-06-02T00:00:00Z' },
    { type: 'system', title: 'New terms', createdAt: '2026-06-03T00:00:00Z' },
    { type: 'event', title: 'Live music concert tonight', createdAt: '2026-06-01T00:00:00Z' },
  ];
  expect(rankNotificationsBySceneInterest(notifications, musicLover)).toEqual([...notifications].reverse());
  expect(rankNotificationsBySceneInterest(notifications, resolveSceneInterestProfile({}))).toBe(
    notifications,
  );
});

test('search suggestions open with a favourite category', () => {
  expect(buildSceneSearchSuggestions(musicLover)[0]).toMatchObject({ id: 'scene_cat_music', icon: '🎵' });
});
