/*
 * Converts a story item to the record that a scene is shown from, with null in place of several
 * absent fields. The record's type is derived from the mapper, so a change to the returned object
 * changes the type as well.
 */
import { nowIso } from '@/core/time/instants';

import { normalizeSceneCaption } from './sceneMedia';
import type { StoryItem } from './storyItem';

export type SceneStoryItem = ReturnType<typeof mapStoryToSceneStoryItem>;

function resolveKind({ isLive, kind }: StoryItem) {
  // The live flag comes first, so a live clip gives 'live' and not 'live_highlight'.
  if (isLive) return 'live';
  return kind === 'clip' ? 'live_highlight' : 'scene';
}

export function mapStoryToSceneStoryItem(story: StoryItem) {
  return {
    id: story.id,
    kind: resolveKind(story),
    mediaUrl: story.mediaUrl ?? story.avatar,
    mediaType: story.mediaType ?? (story.kind === 'clip' ? 'video' : 'image'),
    thumbnailUrl: story.avatar,
    caption: normalizeSceneCaption(story.caption),
    title: story.name,
    displayName: story.name,
    createdAt: story.createdAt ?? nowIso(),
    expiresAt: story.expiresAt ?? null,
    userId: story.userId ?? null,
    avatarUrl: story.avatar,
    eventId: story.eventId ?? null,
    venueId: story.placeId ?? null,
    isLive: story.isLive,
  } as const;
}
