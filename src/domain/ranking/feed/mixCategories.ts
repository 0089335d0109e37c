import { getEventCardCategoryId } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

const MIXED_CATEGORIES = 3;

/** For a member who named interests: the best of several categories in turn, so that one does not crowd out the others. */
export function mixCategories(
  ranked: readonly DiscoveryEvent[],
  { hasPreferences }: UserDiscoveryWeights,
  limit: number,
): DiscoveryEvent[] {
  if (!hasPreferences) return ranked.slice(0, limit);
  const share = Math.ceil(limit / MIXED_CATEGORIES);
  const seen = new Map<string, number>();
  const turns = ranked.map((event) => {
    const category = getEventCardCategoryId(event);
    const turn = seen.get(category) ?? 0;
    seen.set(category, turn + 1);
    return { event, turn };
  });
  const within = turns.filter(({ turn }) => turn < share);
  const beyond = turns.filter(({ turn }) => turn >= share);
  return [...within, ...beyond]
    .slice(0, limit)
    .sort((a, b) => a.turn - b.turn)
    .map(({ event }) => event);
}
