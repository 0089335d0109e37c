/*
 * Merges suggested members and entity suggestions into one list of at most `limit` items. Members
 * keep their given order, while entities are reduced to one per name and sorted by score. Two
 * members alternate with one entity, and events follow at the end. From a limit of 6, a last step
 * swaps in kinds that were cut off.
 */
import { chunk, uniqueBy } from '@/core/values/lists';
import { isIngestionSourceDisplayName } from '@/domain/events/sources/ingestionSources';

import {
  buildSuggestion,
  type SuggestedFollowItem,
  type SuggestedUser,
  SUGGESTION_KINDS,
} from './suggestion';

const MIN_LIMIT_FOR_VARIETY = 6;
const MIN_LIMIT_FOR_PAIRS = 24;

function suggestedUserToFollow({
  userId,
  username,
  city,
  displayName,
  avatarUrl,
  reason,
  score,
  isVerified,
}: SuggestedUser): SuggestedFollowItem {
  const subtitle = username ? `@${username}` : city;
  return buildSuggestion('user', userId, { displayName, subtitle, avatarUrl, reason, score, isVerified });
}

/**
 * The same venue, team, organizer or artist can have several keys, so suggestions of these kinds are compared by name.
 */
export function suggestionIdentity({
  id,
  entityKind,
  displayName,
}: Pick<SuggestedFollowItem, 'id' | 'entityKind' | 'displayName'>): string {
  return entityKind === 'user' || entityKind === 'event'
    ? id
    : `${entityKind}-name:${displayName.trim().toLowerCase()}`;
}

const hasRealName = ({ displayName }: SuggestedFollowItem) => !isIngestionSourceDisplayName(displayName);

function interleave(people: SuggestedFollowItem[], entities: SuggestedFollowItem[]): SuggestedFollowItem[] {
  const pairs = chunk(people, 2);
  // The longer side sets the length, so the rest of it follows once the other runs out. `slice`
  // gives an empty array past the end, where an index would give undefined.
  return Array.from({ length: Math.max(pairs.length, entities.length) }, (_, index) => [
    ...(pairs[index] ?? []),
    ...entities.slice(index, index + 1),
  ]).flat();
}

/**
 * Adds suggestions of each kind that has fewer than `minimum`. They replace the last suggestions of kinds that have
 * more.
 */
function addVariety(
  chosen: SuggestedFollowItem[],
  candidates: SuggestedFollowItem[],
  minimum: number,
): SuggestedFollowItem[] {
  const list = [...chosen];
  // Counts the current list, so every replacement below is taken into account at once.
  const countOf = (kind: string) => list.filter(({ entityKind }) => entityKind === kind).length;

  for (const kind of SUGGESTION_KINDS) {
    const waiting = candidates.filter((item) => item.entityKind === kind && !list.includes(item));
    for (const candidate of waiting.slice(0, Math.max(0, minimum - countOf(kind)))) {
      // Only a kind above the minimum gives up a place. With a minimum of 2, three members and two
      // venues lose the last member, never a venue. If no kind has a surplus, the candidate is
      // skipped.
      const place = list.findLastIndex(({ entityKind }) => countOf(entityKind) > minimum);
      if (place >= 0) list[place] = candidate;
    }
  }
  return list;
}

export function mergeSuggestedFollows(
  users: readonly SuggestedUser[],
  entityItems: readonly SuggestedFollowItem[],
  limit: number,
): SuggestedFollowItem[] {
  const people = users.map(suggestedUserToFollow).filter(hasRealName);
  const entities = uniqueBy(entityItems.filter(hasRealName), suggestionIdentity);
  const byScore = [...entities].sort((one, other) => other.score - one.score);

  // `Math.max` is needed because a negative end would make `slice` cut items from the end instead
  // of returning none.
  const chosen = [
    ...interleave(
      people,
      byScore.filter(({ entityKind }) => entityKind !== 'event'),
    ),
    ...byScore.filter(({ entityKind }) => entityKind === 'event'),
  ].slice(0, Math.max(0, limit));
  if (limit < MIN_LIMIT_FOR_VARIETY) return chosen;
  return addVariety(chosen, [...people, ...entities], limit >= MIN_LIMIT_FOR_PAIRS ? 2 : 1);
}
