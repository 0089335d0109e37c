/*
 * Builds a personal feed by adding up a score for each event and then filling the places from
 * three lanes: best scores, popular events and surprises. Scoring comes first, because the lanes
 * are cut from the scored and shuffled list. Quotas fix how many places a lane gets, and the
 * weaving fixes where they are. A shared set of placed events keeps the lanes from showing the
 * same event twice. The last two functions put the events of the selected area in front of the
 * others.
 */
import { currentDate } from '@/core/time/clock';
import { sumBy, uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import {
  countDiscoveryBuckets,
  type DiscoveryBucketCounts,
  normalizeEventDiscoveryBucket,
  pickTopCategories,
} from '../buckets';
import { sortByScore } from '../ordering';
import { computeEventRankingScore, type EventRankingOptions, isInArea } from '../scores/eventSignals';
import { scoreDiscoveryEventForUser } from '../scores/memberScore';
import { eventToDiscoveryRankCandidate } from '../scores/rankCandidate';
import { crowdOf } from '../scores/rankScore';
import type { EventBoostMap } from '../signals/boostMaps';
import { isOffInterestBucket, type UserDiscoveryWeights } from '../taste/userWeights';
import { shuffleWithinScoreBands } from './seeds';

/**
 * The three default shares add up to 1, and so do the three for upForRandom. Keep it that way,
 * since allocateDiscoveryRankQuotas hands out at most one spare place per lane.
 */
export const DEFAULT_STRONG_MATCH_SHARE = 0.7;
export const DEFAULT_POPULAR_MATCH_SHARE = 0.2;
export const DEFAULT_EXPLORE_MATCH_SHARE = 0.1;
export const UP_FOR_RANDOM_STRONG_MATCH_SHARE = 0.5;
export const UP_FOR_RANDOM_POPULAR_MATCH_SHARE = 0.15;
export const UP_FOR_RANDOM_EXPLORE_MATCH_SHARE = 0.35;

export const DISCOVERY_EXTERNAL_SOCIAL_RANK_WEIGHT = 8;
export const PREFERENCE_PROFILE_BOOST_WEIGHT = 1;
export const ENTITY_FOLLOW_BOOST_WEIGHT = 1;
export const TREND_SIGNAL_BOOST_WEIGHT = 8;
export const NEGATIVE_FEEDBACK_WEIGHT = 1;
export const SEEN_DISCOVERY_SCORE_PENALTY = 26;

const LANES = ['strong', 'popular', 'explore'] as const;
type Lane = (typeof LANES)[number];
export type DiscoveryRankQuotas = Record<Lane, number>;
type DiscoveryRankTier = 'strong_match' | 'medium_match' | 'explore' | 'fallback';

type EventBoosts = Partial<
  Record<'social' | 'preference' | 'follow' | 'trend' | 'negativeFeedback' | 'locality', EventBoostMap>
>;

export interface PersonalizedRankOptions extends EventRankingOptions {
  weights: UserDiscoveryWeights;
  seed: string;
  limit?: number;
  boosts?: EventBoosts;
  seenEventIds?: ReadonlySet<string>;
}

export interface PersonalizedRankResult {
  items: DiscoveryEvent[];
  exploreEventIds: string[];
  bucketCounts: DiscoveryBucketCounts;
  topCategories: DiscoveryBucketCounts;
}

type ScoredEvent = { event: DiscoveryEvent; score: number; isDemoted: boolean };

/**
 * Rounds the quotas down and gives the spare places to the lanes with the largest remainders. For
 * 7 places, the exact shares 4.9, 1.4 and 0.7 become 4, 1 and 0, and the two spare places make it
 * 5, 1 and 1. A total that is negative or not finite gives no places.
 */
export function allocateDiscoveryRankQuotas(total: number, upForRandom = false): DiscoveryRankQuotas {
  const places = Number.isFinite(total) ? Math.max(0, Math.floor(total)) : 0;
  const exact = {
    strong: places * (upForRandom ? UP_FOR_RANDOM_STRONG_MATCH_SHARE : DEFAULT_STRONG_MATCH_SHARE),
    popular: places * (upForRandom ? UP_FOR_RANDOM_POPULAR_MATCH_SHARE : DEFAULT_POPULAR_MATCH_SHARE),
    explore: places * (upForRandom ? UP_FOR_RANDOM_EXPLORE_MATCH_SHARE : DEFAULT_EXPLORE_MATCH_SHARE),
  };
  const quotas = {
    strong: Math.floor(exact.strong),
    popular: Math.floor(exact.popular),
    explore: Math.floor(exact.explore),
  };
  const spare = places - quotas.strong - quotas.popular - quotas.explore;
  // The reversed list begins with explore. With 5 places, strong and explore both have 0.5 left
  // over, and explore comes first into the sort.
  const byRemainder = sortByScore([...LANES].reverse(), (lane) => exact[lane] - quotas[lane]);
  for (const lane of byRemainder.slice(0, spare)) quotas[lane] += 1;
  return quotas;
}

/**
 * Measures a score against the best one. With a best score of 200, 120 is strong, 70 medium, 30
 * explore and 20 fallback. If the best score is 0, everything is fallback.
 */
export function classifyRankTier(score: number, bestScore: number): DiscoveryRankTier {
  const ratio = bestScore > 0 ? score / bestScore : 0;
  if (ratio >= 0.58) return 'strong_match';
  if (ratio >= 0.34) return 'medium_match';
  return ratio >= 0.14 ? 'explore' : 'fallback';
}

export function scoreParts(event: DiscoveryEvent, options: PersonalizedRankOptions) {
  const { weights, boosts = {}, seenEventIds } = options;
  // The social boosts are looked up by the backend's id, the other boosts and the seen events by
  // the event's own id. Without a backend id, both are the same.
  const { id, backendEventId = id } = event;
  // The parts are simply added up, so a value that should lower the score has to be negative,
  // including those in the negativeFeedback map.
  return {
    taste: scoreDiscoveryEventForUser(event, weights),
    event: computeEventRankingScore(event, options),
    social: DISCOVERY_EXTERNAL_SOCIAL_RANK_WEIGHT * (boosts.social?.get(backendEventId) ?? 0),
    preference: PREFERENCE_PROFILE_BOOST_WEIGHT * (boosts.preference?.get(id) ?? 0),
    follow: ENTITY_FOLLOW_BOOST_WEIGHT * (boosts.follow?.get(id) ?? 0),
    trend: TREND_SIGNAL_BOOST_WEIGHT * (boosts.trend?.get(id) ?? 0),
    locality: boosts.locality?.get(id) ?? 0,
    dismissed: NEGATIVE_FEEDBACK_WEIGHT * (boosts.negativeFeedback?.get(id) ?? 0),
    seen: seenEventIds?.has(id) ? -SEEN_DISCOVERY_SCORE_PENALTY : 0,
  };
}

function scoreEvent(event: DiscoveryEvent, options: PersonalizedRankOptions): ScoredEvent {
  const parts = scoreParts(event, options);
  // A dismissed or seen event is marked as well as penalised, because a high score from other
  // parts could hide the penalty.
  return { event, score: sumBy(Object.values(parts), Number), isDemoted: parts.dismissed + parts.seen < 0 };
}

function fillLanes(
  ordered: readonly ScoredEvent[],
  weights: UserDiscoveryWeights,
): Record<Lane, readonly ScoredEvent[]> {
  // Starts at 0, so if no score is positive, the events all count as fallback and the popular lane
  // stays empty.
  const bestScore = ordered.reduce((best, { score }) => Math.max(best, score), 0);
  const fresh = ordered.filter(({ isDemoted }) => !isDemoted);
  const crowd = ({ event }: ScoredEvent) => crowdOf(eventToDiscoveryRankCandidate(event));
  // With preferences, a surprise is something outside the member's interests. Without them, it is
  // an event that scores below 58% of the best.
  const isOutsideUsualPicks = ({ event, score }: ScoredEvent) =>
    weights.hasPreferences
      ? isOffInterestBucket(normalizeEventDiscoveryBucket(event), weights)
      : classifyRankTier(score, bestScore) !== 'strong_match';

  // The strong lane holds the whole list, demoted events included, because it also fills in when
  // another lane runs out. The other two take only events that are not demoted.
  return {
    strong: ordered,
    popular: sortByScore(
      fresh.filter((entry) => crowd(entry) > 0 && classifyRankTier(entry.score, bestScore) !== 'fallback'),
      crowd,
    ),
    explore: fresh.filter(isOutsideUsualPicks),
  };
}

/** Spreads each lane's positions evenly, so that the first screen has the same mix as the whole list. */
function weaveLanes(quotas: DiscoveryRankQuotas): Lane[] {
  // With quotas of 7, 2 and 1, strong stands at 0, 1/7, 2/7 and so on, popular at 0.25 and 0.75,
  // and explore at 0.5. Sorted, that is S S P S S E S S P S. The half step keeps the first place
  // for strong. A quota of 0 creates no entries, so nothing is divided by zero.
  return LANES.flatMap((lane) =>
    Array.from({ length: quotas[lane] }, (_, turn) => ({
      lane,
      at: (turn + (lane === 'strong' ? 0 : 0.5)) / quotas[lane],
    })),
  )
    .sort((a, b) => a.at - b.at)
    .map(({ lane }) => lane);
}

/**
 * Mixes the events with the highest scores, popular events and surprises. With the same seed, the order stays the same
 * as long as the scores do.
 */
export function rankPersonalizedEvents(
  events: readonly DiscoveryEvent[],
  options: PersonalizedRankOptions,
): PersonalizedRankResult {
  const { weights, seed, limit = events.length, now = currentDate() } = options;
  // Fixes one time for the whole run, so that events aren't scored against slightly different
  // clocks.
  const context = { ...options, now };
  // Duplicates have to go before this point, because the placed set compares objects and would
  // accept two copies with the same id.
  const ordered = shuffleWithinScoreBands(
    uniqueBy(events, ({ id }) => id).map((event) => scoreEvent(event, context)),
    seed,
  );

  const lanes = fillLanes(ordered, weights);
  const cursors = { strong: 0, popular: 0, explore: 0 };
  const placed = new Set<DiscoveryEvent>();
  // The lanes overlap, so a cursor skips events that another lane has already placed. It never
  // moves back.
  const placeNextOf = (lane: Lane): DiscoveryEvent | undefined => {
    while (cursors[lane] < lanes[lane].length) {
      const event = lanes[lane][cursors[lane]]?.event;
      cursors[lane] += 1;
      if (event && !placed.has(event)) {
        placed.add(event);
        return event;
      }
    }
    return undefined;
  };

  const exploreEventIds: string[] = [];
  // There are no more turns than events, and the strong lane holds them all, so a turn can always
  // be filled. Only events placed by the explore lane itself are reported as surprises, not their
  // substitutes.
  for (const lane of weaveLanes(
    allocateDiscoveryRankQuotas(Math.min(limit, ordered.length), weights.upForRandom),
  )) {
    const event = placeNextOf(lane);
    // If a lane runs out of events, the best remaining event takes its place.
    if (!event) placeNextOf('strong');
    else if (lane === 'explore') exploreEventIds.push(event.id);
  }

  // A Set keeps the order of insertion, so this is the final order of the feed.
  const items = [...placed];
  const bucketCounts = countDiscoveryBuckets(items, normalizeEventDiscoveryBucket);
  return { items, exploreEventIds, bucketCounts, topCategories: pickTopCategories(bucketCounts) };
}

/**
 * Both parts are ranked with the full limit and cut only after joining. With a limit of 10 and 4
 * local events, the other part can still supply the remaining 6. The quotas apply to each part
 * separately.
 */
export function rankOwnAreaFirst(
  events: readonly DiscoveryEvent[],
  options: PersonalizedRankOptions,
): DiscoveryEvent[] {
  return ownAreaFirst(
    events,
    options.selectedAreaKey,
    (part) => rankPersonalizedEvents(part, options).items,
  ).slice(0, options.limit);
}

/**
 * Calls order once for each part, even an empty one, so that function has to accept an empty list.
 * Without it, both parts keep their incoming order.
 */
export function ownAreaFirst(
  events: readonly DiscoveryEvent[],
  areaKey: string | null | undefined,
  order: (events: readonly DiscoveryEvent[]) => readonly DiscoveryEvent[] = (part) => part,
): DiscoveryEvent[] {
  const isOwn = (event: DiscoveryEvent) => isInArea(event, areaKey);
  return [...order(events.filter(isOwn)), ...order(events.filter((event) => !isOwn(event)))];
}
