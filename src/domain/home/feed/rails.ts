/*
 * Builds the personal rails of the home feed: events suggested for the member, and events linked
 * to what the member follows. The first rail drops dismissed events, ranks the rest, mixes the
 * categories and puts the chosen area first. The second finds a follow for each event before
 * ranking, so that the reason can be shown with it. The dismissal and interest checks are exported
 * for other selections to share.
 */
import { isPresent } from '@/core/values/lists';
import { homeEventSemanticId } from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { normalizeEventDiscoveryBucket } from '@/domain/ranking/buckets';
import { mixCategories } from '@/domain/ranking/feed/mixCategories';
import {
  ownAreaFirst,
  rankOwnAreaFirst,
  rankPersonalizedEvents,
} from '@/domain/ranking/feed/personalizedRanking';
import { isOffInterestBucket, type UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import type { FollowItem } from '@/domain/social/followItem';
import { dedupeFollows } from '@/domain/social/followList';
import { eventMatchesFollow } from '@/domain/social/followMatching';

type Events = readonly DiscoveryEvent[];
type RailOptions = {
  dismissedKeys?: ReadonlySet<string>;
  limit?: number;
  now?: Date;
  selectedAreaKey?: string | null;
};

export type BecauseYouFollowMatch = { event: DiscoveryEvent; followedEntityName: string };

const RAIL_LIMIT = 10;

/** If several follows match an event, the first of these types is named. */
const LINK_ORDER = ['artist', 'venue', 'team', 'scene', 'organizer'] as const;

export function isEventDismissed(event: DiscoveryEvent, dismissedKeys?: ReadonlySet<string>): boolean {
  // Dismissals are stored as "event:" plus an id, which may be the event's own id or its semantic
  // one.
  return [event.id, homeEventSemanticId(event)].some((id) => dismissedKeys?.has(`event:${id}`));
}

export function isOutsideInterests(event: DiscoveryEvent, weights: UserDiscoveryWeights): boolean {
  return isOffInterestBucket(normalizeEventDiscoveryBucket(event), weights);
}

export function buildForYouRailEvents(
  events: Events,
  weights: UserDiscoveryWeights,
  { dismissedKeys, limit = RAIL_LIMIT, ...options }: RailOptions = {},
): DiscoveryEvent[] {
  const welcome = events.filter((event) => !isEventDismissed(event, dismissedKeys));
  const seed = `home-for-you|${weights.backendCityKey ?? weights.cityName ?? 'local'}`;
  // The limit is not passed to the ranking but to `mixCategories`, so that a category ranked below
  // the cut can still get in.
  const ranked = rankOwnAreaFirst(welcome, { ...options, weights, seed });
  // Mixing may change the order, so the chosen area is moved to the front again.
  return ownAreaFirst(mixCategories(ranked, weights, limit), options.selectedAreaKey);
}

/** Returns the events outside the member's interests, or none if "Mix it up" is off. */
export function visibleMixExplorationEventIds(events: Events, weights: UserDiscoveryWeights): Set<string> {
  const picks = weights.upForRandom ? events.filter((event) => isOutsideInterests(event, weights)) : [];
  return new Set(picks.map(({ id }) => id));
}

export function buildBecauseYouFollowEvents(
  events: Events,
  follows: readonly FollowItem[],
  options: RailOptions & { weights?: UserDiscoveryWeights; rankingSeed?: string } = {},
): BecauseYouFollowMatch[] {
  const { dismissedKeys, weights, now, limit = RAIL_LIMIT, rankingSeed = 'home-events' } = options;
  const distinct = dedupeFollows(follows);
  // Sorting the follows by type makes the `find` below return the preferred link. Follows of types
  // outside `LINK_ORDER` are left out here.
  const ordered = LINK_ORDER.flatMap((type) => distinct.filter(({ subjectType }) => subjectType === type));

  // Keyed by event id, so a repeated event appears once. It keeps its first position but takes the
  // data of the last occurrence.
  const matches = new Map<string, BecauseYouFollowMatch>();
  for (const event of events) {
    if (dismissedKeys?.has(`event:${event.id}`)) continue;
    const link = ordered.find((follow) => eventMatchesFollow(event, follow));
    if (link) matches.set(event.id, { event, followedEntityName: link.displayName });
  }
  // Without weights there is no ranking, and the matches stay in the order of `events`.
  if (!weights) return [...matches.values()].slice(0, limit);

  const linked = [...matches.values()].map(({ event }) => event);
  const { items } = rankPersonalizedEvents(linked, {
    weights,
    now,
    limit,
    seed: `${rankingSeed}|because-you-follow`,
  });
  // The ranking returns bare events, so the name of the follow is fetched from the map again.
  return items.map(({ id }) => matches.get(id)).filter(isPresent);
}
