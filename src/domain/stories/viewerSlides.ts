/*
 * Works out what the story viewer shows: a slide's picture, the slide to open first and the run of
 * neighbouring slides by one author.
 */
import { resolveBundledStoryHero } from '@/domain/imagery/catalog/seedImages';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { displayableMediaUri } from '@/domain/media/mediaUri';

import type { StoryItem } from './storyItem';

export function resolveSceneViewerImageSource({
  id,
  name,
  mediaUrl,
  hasRealContent,
}: StoryItem): ImageSource | null {
  const uri = displayableMediaUri(mediaUrl);
  // Real content skips the bundled pictures, so a member's post isn't covered by one.
  const builtIn = hasRealContent ? null : resolveBundledStoryHero(id, name);
  return builtIn ?? (uri ? { uri } : null);
}

/** Uses the position in the link only if the story is gone, because expired stories may have changed the positions. */
export function resolveStartIndex(
  stories: readonly StoryItem[],
  storyId: string | undefined,
  startIndex = '0',
): number {
  const named = stories.findIndex(({ id }) => id === storyId);
  return named >= 0 ? named : Math.max(0, Number.parseInt(startIndex, 10) || 0);
}

export function resolveAuthorRun(stories: readonly StoryItem[], index: number) {
  const authorId = stories[index]?.userId;
  // A story without an author forms a run of its own, and positions outside the list don't match,
  // which ends both loops. With authors a, b, b, c and index 2, the run covers positions 1 and 2,
  // and `position` is 1.
  const isSameAuthor = (position: number) => authorId !== undefined && stories[position]?.userId === authorId;
  let first = index;
  let last = index;
  while (isSameAuthor(first - 1)) first -= 1;
  while (isSameAuthor(last + 1)) last += 1;
  return { ids: stories.slice(first, last + 1).map(({ id }) => id), position: index - first };
}
