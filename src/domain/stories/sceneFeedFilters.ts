/*
 * Filters the scene feed and supplies the text for an empty result. A table holds one test for
 * each filter, and the tests overlap, so a story can appear under several filters. The order of
 * the stories is kept, except that `new` sorts by creation time.
 */
import type { Translate } from '@i18n/translationKey';

import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import { getSurfaceJobEmptyHint } from '@/domain/following/surfaceJobs';

import type { StoryItem } from './storyItem';

/**
 * The filter type is derived from this list, so a filter added here is a compile error in `TESTS`
 * until it has a test.
 */
export const SCENE_FEED_FILTERS = ['all', 'live', 'new', 'nearby', 'following'] as const;
export type SceneFeedFilter = (typeof SCENE_FEED_FILTERS)[number];

function isSceneFeedStoryLive({ isLive, kind, bubbleLabel }: StoryItem): boolean {
  return isLive || kind === 'live' || bubbleLabel === 'Live';
}

const isRecorded = (story: StoryItem) => story.hasRealContent && !isSceneFeedStoryLive(story);
/**
 * Recorded stories count as nearby whatever their label, so this filter includes all that `new`
 * shows.
 */
const isSceneFeedStoryNearby = (story: StoryItem) => story.bubbleLabel === 'Nearby' || isRecorded(story);
const isSceneFeedStoryFromFollows = (story: StoryItem) => story.bubbleLabel === 'Following';

const TESTS: Record<SceneFeedFilter, (story: StoryItem) => boolean> = {
  all: () => true,
  live: isSceneFeedStoryLive,
  new: isRecorded,
  nearby: isSceneFeedStoryNearby,
  following: isSceneFeedStoryFromFollows,
};

export function filterSceneFeedStories(stories: readonly StoryItem[], filter: SceneFeedFilter): StoryItem[] {
  const kept = stories.filter(TESTS[filter]);
  // A missing or unreadable creation time counts as 0, which puts the story at the end.
  return filter === 'new' ? sortByDescending(kept, (story) => parseInstant(story.createdAt) ?? 0) : kept;
}

export function getSceneFeedEmptyCopy(filter: SceneFeedFilter, locationUnavailable: boolean, t: Translate) {
  if (filter === 'live') {
    const { titleKey, bodyKey } = getSurfaceJobEmptyHint('scenes_live');
    return { title: t(titleKey), body: t(bodyKey) };
  }

  // The `as const` keeps the key a union of literal strings instead of a plain string, so the keys
  // passed to `t` keep their exact types.
  const key =
    `sceneFeed.empty.${filter === 'nearby' && locationUnavailable ? 'nearbyLocationOff' : filter}` as const;
  return { title: t(`${key}.title`), body: t(`${key}.body`) };
}
