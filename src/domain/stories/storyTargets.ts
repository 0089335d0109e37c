/*
 * Works out what a story leads to: the target of a press, the stories that the viewer plays and
 * the content that social features refer to. The functions only read the story and return a plain
 * value, so navigation and loading are left to the caller.
 */
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { isTeamPageCode } from '@/domain/sports/teamPages';

import type { StoryItem } from './storyItem';
import { isStorySurfaceVisible } from './storySurface';

export type StoryPresentation = 'stories' | 'immersive';

type StoryPressTarget =
  | { type: 'story_viewer' }
  | { type: 'event'; eventId: string }
  | { type: 'place'; placeId: string }
  | { type: 'team'; teamCode: string }
  | { type: 'none' };

export type StorySocialTarget = { contentType: 'pulse_clip' | 'pulse_post'; contentId: string };

export function resolveStoryPressTarget(story: StoryItem): StoryPressTarget {
  const { eventId, placeId, teamCode } = story;
  // Comes first, so a playable clip opens the viewer even if it also names an event or a place. A
  // live story needs no clip id.
  if (story.hasRealContent && (story.clipId || story.isLive)) return { type: 'story_viewer' };
  if (eventId) return { type: 'event', eventId };
  if (placeId) return { type: 'place', placeId };
  return teamCode && isTeamPageCode(teamCode) ? { type: 'team', teamCode } : { type: 'none' };
}

export function filterViewerStories(stories: readonly StoryItem[], nowMs = currentTime()): StoryItem[] {
  return stories.filter((story) => !story.hasRealContent || isStorySurfaceVisible(story, nowMs));
}

export function resolveStorySocialTarget({ id, clipId, kind }: StoryItem): StorySocialTarget | null {
  const contentId = trimToEmpty(clipId);
  // The clip id takes precedence. The `id` of a mapped clip starts with `clip_` and so isn't a
  // UUID, which keeps it from passing for a post below.
  if (isUuid(contentId)) return { contentType: 'pulse_clip', contentId };
  return (kind === 'scene' || kind === 'clip') && isUuid(id)
    ? { contentType: 'pulse_post', contentId: id }
    : null;
}
