/*
 * Rearranges a ranked list so that its categories take turns, while the better-ranked event of a
 * category still comes first.
 */
import { getEventCardCategoryId } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { normalizeEventDiscoveryBucket } from '@/domain/ranking/buckets';
import { isOffInterestBucket, type UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

const MIXED_CATEGORIES = 3;

/** Prevents one category from crowding out the others. Without preferences, the order stays as it is. */
export function mixCategories(
  ranked: readonly DiscoveryEvent[],
  weights: UserDiscoveryWeights,
  limit: number,
): DiscoveryEvent[] {
  if (!weights.hasPreferences) return ranked.slice(0, limit);
  const share = Math.ceil(limit / MIXED_CATEGORIES);
  const seen = new Map<string, number>();
  const turns = ranked.map((event) => {
    const category = getEventCardCategoryId(event);
    const turn = seen.get(category) ?? 0;
    seen.set(category, turn + 1);
    const isWanted =
      weights.upForRandom || !isOffInterestBucket(normalizeEventDiscoveryBucket(event), weights);
    // With a limit of 6, the share is 2. The first event of a wanted category gets rank 0, other
    // events within the share rank 1, and the third and later ones rank 2.
    const rank = turn === 0 && isWanted ? 0 : turn < share ? 1 : 2;
    return { event, turn, rank };
  });
  // The first sort decides who survives the cut, the second the order shown. Both are stable, so
  // ties keep their earlier order.
  return turns
    .sort((a, b) => a.rank - b.rank)
    .slice(0, limit)
    .sort((a, b) => a.turn - b.turn)
    .map(({ event }) => event);
}
