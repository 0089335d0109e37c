/*
 * Translates the many spellings of tags, categories and vibes into one fixed list of scene tags.
 * Events and wishes both pass through resolveSceneTag, which is what makes them comparable in
 * scoreSceneFit.
 */
import { unique } from '@/core/values/lists';
import { readOneOf, readStringList } from '@/core/values/read';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import { resolveSemanticConceptFromId, type SemanticConcept } from '@/domain/events/categories/taxonomy';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

// prettier-ignore
const SCENE_TAGS = [
  'local_favorite', 'not_influencer_bait', 'small_crowd', 'hidden_ish', 'low_key', 'watch_party', 'live_music', 'rooftop',
  'outdoor', 'family_friendly', 'grown_crowd', 'free', 'late_night', 'wellness',
] as const;
export type SceneTag = (typeof SCENE_TAGS)[number];

// prettier-ignore
const TAG_ALIASES = new Map(Object.entries<SceneTag>({
  local_pick: 'local_favorite', not_touristy: 'local_favorite', intimate: 'small_crowd', small_local: 'small_crowd',
  hidden_gem: 'hidden_ish', underground: 'hidden_ish', chill: 'low_key', cozy: 'low_key', outdoors: 'outdoor',
  family: 'family_friendly', all_ages: 'family_friendly', '30_plus': 'grown_crowd', no_cover: 'free', fitness: 'wellness',
}));
const CONCEPT_TAGS: Partial<Record<SemanticConcept, SceneTag>> = {
  live_music: 'live_music',
  wellness: 'wellness',
  family_friendly: 'family_friendly',
  low_key: 'low_key',
  watch_parties: 'watch_party',
};
/**
 * Both spellings of the vibe tags are read, since a payload may use either.
 */
const PAYLOAD_TAG_LISTS = ['vibe_tags', 'vibeTags', 'feature_tags', 'audience_tags', 'scene_tags'];
const POINTS_PER_FITTING_TAG = 10;

/**
 * Tries the fixed list, then the aliases, then the taxonomy. "All-Ages!" becomes "all_ages" and so
 * "family_friendly". Text that fits none gives null.
 */
export function resolveSceneTag(text: string): SceneTag | null {
  const key = text
    .toLowerCase()
    .replaceAll('+', '_plus')
    .replace(/[^\w\s-]/g, '')
    .replace(/[\s_-]+/g, '_')
    .replace(/^_|_$/g, '');
  const tag = readOneOf(key, SCENE_TAGS) ?? TAG_ALIASES.get(key);
  if (tag) return tag;
  // The taxonomy gets the original text, not the cleaned key.
  const concept = resolveSemanticConceptFromId(text);
  return (concept && CONCEPT_TAGS[concept]) ?? null;
}

/**
 * Unknown texts are dropped, and synonyms such as "chill" and "cozy" leave a single tag.
 */
const toSceneTags = (texts: readonly string[]) =>
  unique(texts.flatMap((text) => resolveSceneTag(text) ?? []));

export function normalizeSceneTags(event: DiscoveryEvent): SceneTag[] {
  const { tags, vibeTags = [], sceneTags = [], searchTags = [], sourcePayload } = event;
  // The canonical category is used only for family and fitness, which have aliases above.
  // Otherwise the event's own category stands.
  const category = readOneOf(getCanonicalEventCategory(event), ['family', 'fitness']) ?? event.category;
  const recorded = PAYLOAD_TAG_LISTS.flatMap((list) => readStringList(sourcePayload?.[list]));
  return toSceneTags([
    ...tags,
    ...vibeTags,
    ...sceneTags,
    ...searchTags,
    category,
    ...recorded,
    ...(event.localPick ? ['local_favorite'] : []),
  ]);
}

export function mapVibesToSceneTags(vibes: readonly string[]): SceneTag[] {
  return toSceneTags(vibes);
}

/**
 * Two wanted tags on an event give 20 points. Repeating a tag in the wanted list adds nothing,
 * because the event's unique tags are counted.
 */
export function scoreSceneFit(event: DiscoveryEvent, wanted: readonly SceneTag[]): number {
  return POINTS_PER_FITTING_TAG * normalizeSceneTags(event).filter((tag) => wanted.includes(tag)).length;
}

export const sceneTagLabelKey = (tag: SceneTag) => `sceneFit.tags.${tag}` as const;
