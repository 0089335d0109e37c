/*
 * Sorts free category texts into a fixed set of categories, totals them, and builds the scene
 * statistics of a profile. Counting single items and merging existing counts share one summing
 * step, so both follow the same matching rules. Two separate rules decide what counts as confirmed
 * attendance and when a past event may be offered for the member's scene.
 */
import { t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';

import type { SceneCategoryCount } from '../profile';

export type SceneHistoryStat = { id: string; emoji: string; value: number; label: string };

/** A text belongs to the first category with a fragment that the text contains. */
const SCENE_CATEGORIES = [
  { id: 'sports', emoji: '⚽', fragments: ['sport', 'match', 'watch_party'] },
  { id: 'music', emoji: '🎵', fragments: ['music', 'concert', 'live'] },
  { id: 'nightlife', emoji: '🍸', fragments: ['night', 'lounge', 'rooftop', 'bar'] },
  { id: 'wellness', emoji: '🧘', fragments: ['wellness', 'yoga'] },
  { id: 'fan_zone', emoji: '🏟', fragments: ['fan_zone'] },
] as const;
const TICKETED_CATEGORY = { id: 'ticketed_event', emoji: '🎫' } as const;
const OTHER_CATEGORY = { id: 'other', emoji: '✨' } as const;
const MAX_CATEGORY_STATS = 4;

function resolveSceneCategory(text: string | null | undefined) {
  // Underscores replace spaces so that "Watch Party" can match 'watch_party'. List order settles
  // overlaps: "Live match" contains 'live' and 'match', and is sports because that category comes
  // first.
  const token = trimToLowerCase(text).replace(/\s+/g, '_');
  // Only the whole token matches here. "Ticketed event tonight" goes on to the fragments and lands
  // in nightlife through 'night'.
  if (token === TICKETED_CATEGORY.id) return TICKETED_CATEGORY;
  return SCENE_CATEGORIES.find(({ fragments }) => containsAny(token, fragments)) ?? OTHER_CATEGORY;
}

function sumByCategory(
  entries: readonly { category?: string | null; count: number }[],
): SceneCategoryCount[] {
  const totals = new Map<string, number>();
  for (const { category, count } of entries) {
    const { id } = resolveSceneCategory(category);
    // Zero and negative counts are skipped, so they neither create an empty category nor lower a
    // total.
    if (count > 0) totals.set(id, (totals.get(id) ?? 0) + count);
  }
  // Equal counts keep the order in which their categories first appeared, since the sort is
  // stable.
  return [...totals]
    .map(([category, count]) => ({ category, count }))
    .sort((one, other) => other.count - one.count);
}

export function aggregateSceneCategoryCounts(
  items: readonly { category?: string | null }[],
): SceneCategoryCount[] {
  return sumByCategory(items.map(({ category }) => ({ category, count: 1 })));
}

export function buildProfileSceneHistoryStats(history: {
  eventsAttended: number;
  eventsCreated?: number;
  categoryCounts?: readonly SceneCategoryCount[];
}): SceneHistoryStat[] {
  const { eventsAttended, eventsCreated = 0, categoryCounts = [] } = history;
  // Merging comes before the cut to four. Counts of 2 for "yoga" and 3 for "wellness" become one
  // entry of 5 instead of taking two places.
  const categoryStats = sumByCategory(categoryCounts)
    .slice(0, MAX_CATEGORY_STATS)
    .map(({ category, count }, position) => {
      // The category is already an id here and must resolve to itself. That works because each id
      // in the list contains one of its own fragments, which a new category has to respect too.
      const { id, emoji } = resolveSceneCategory(category);
      return {
        id: `category-${position}-${id}`,
        emoji,
        value: count,
        label: t(`profile.sceneStats.categories.${id}`, { count }),
      };
    });

  // Attended comes first and hosted last, with the categories between them. Statistics of zero are
  // removed, so a member without history gets an empty list.
  return [
    {
      id: 'events-attended',
      emoji: '🏆',
      value: eventsAttended,
      label: t('profile.sceneStats.attended', { count: eventsAttended }),
    },
    ...categoryStats,
    {
      id: 'events-hosted',
      emoji: '🎉',
      value: eventsCreated,
      label: t('profile.sceneStats.hosted', { count: eventsCreated }),
    },
  ].filter((stat) => stat.value > 0);
}

export function isConfirmedSceneAttendance(status: string | null | undefined): boolean {
  return status === 'confirmed';
}

export function canOfferAddToMyScene(offer: {
  enabled: boolean;
  isOwner: boolean;
  hasBackendEvent: boolean;
  lifecycle: string;
  startsAt: string | null | undefined;
  now?: Date;
}): boolean {
  const startMs = parseInstant(offer.startsAt);
  // A missing or unreadable start counts as not started, which blocks the offer even if the
  // lifecycle is 'ended'.
  const hasStarted = startMs !== null && startMs <= (offer.now?.getTime() ?? currentTime());
  return (
    offer.enabled && !offer.isOwner && offer.hasBackendEvent && offer.lifecycle === 'ended' && hasStarted
  );
}
