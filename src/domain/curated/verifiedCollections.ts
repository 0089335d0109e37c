/*
 * Scores and sorts editor-approved collections. Tags, interests and moods are reduced to one tag
 * form before they are compared, so differences in spelling don't prevent a match.
 */
import { foldWords } from '@/core/text/fold';
import { sortByDescending, unique } from '@/core/values/lists';

import type { CuratedList } from './curatedList';

export const DISCOVERY_BROWSE_MODES = [
  'for_you',
  'locations',
  'genres',
  'community',
  'oravine_picks',
] as const;
export type DiscoveryBrowseMode = (typeof DISCOVERY_BROWSE_MODES)[number];

export const DISCOVERY_TIME_FILTERS = ['happening_now', 'tonight', 'this_weekend', 'near_me'] as const;
export type DiscoveryTimeFilter = (typeof DISCOVERY_TIME_FILTERS)[number];

export const COLLECTION_MOODS = [
  'high-energy',
  'low-key',
  'live-music',
  'date-night',
  'family-friendly',
  'hidden-gems',
] as const;

/** A list that an editor has approved and tagged. */
export type VerifiedCuratedCollection = CuratedList & {
  publisherType: 'oravine' | 'community';
  categoryTags: string[];
  genreTags: string[];
  vibeTags: string[];
};

/** "Late Night" and "late_night" become the same tag. */
export function toCollectionTag(text: string): string | null {
  const tag = foldWords(text, '-');
  // Text that is empty, longer than 32 characters or still contains other characters after folding
  // gives null, and tagsOf then drops it.
  return /^[a-z0-9-]{1,32}$/.test(tag) ? tag : null;
}

const tagsOf = (texts: readonly string[]) => unique(texts.flatMap((text) => toCollectionTag(text) ?? []));

export function scoreVerifiedCollection(
  { categoryTags, genreTags, vibeTags }: VerifiedCuratedCollection,
  labels: readonly string[],
  mood?: string | null,
): number {
  // With the interests "Jazz" and "Food" and the mood "date-night", a collection tagged with all
  // three scores 2 + 3 = 5. A tag found in several of the collection's lists counts once. The mood
  // is looked up only among the vibe tags.
  const liked = tagsOf(labels);
  const matches = tagsOf([...categoryTags, ...genreTags, ...vibeTags]).filter((tag) => liked.includes(tag));
  const moodTag = mood && toCollectionTag(mood);
  return matches.length + (moodTag && tagsOf(vibeTags).includes(moodTag) ? 3 : 0);
}

export function sortVerifiedCollections(
  collections: readonly VerifiedCuratedCollection[],
  mode: DiscoveryBrowseMode,
  labels: readonly string[],
  mood?: string | null,
): VerifiedCuratedCollection[] {
  // Sorts a copy, so the caller's array keeps its order. Interests and mood affect the order only
  // in the "for_you" mode.
  const byTitle = [...collections].sort((a, b) => a.title.localeCompare(b.title));
  return mode === 'for_you'
    ? sortByDescending(byTitle, (collection) => scoreVerifiedCollection(collection, labels, mood))
    : byTitle;
}
