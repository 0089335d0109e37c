import { escapeRegExp } from '@/core/text/words';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import {
  DISCOVERY_BUCKET_ORDER,
  type DiscoveryBucket,
  type DiscoveryBucketCounts,
  type DiscoveryInterleaveResult,
  interleaveDiscoveryFeed,
  normalizeEventDiscoveryBucket,
  normalizePulseCardDiscoveryBucket,
  normalizeVenueTypeDiscoveryBucket,
  pickTopCategories,
} from '../buckets';
import { memoizeByObject } from '../memoizeByObject';
import { compareText, sortByScore } from '../ordering';
import type { RankablePlace, RankablePulseCard } from '../rankables';
import { isInPreferredCity } from '../taste/declaredTaste';
import { scoreFanPassportInterestBoost } from '../taste/fanMatching';
import { eventToDiscoveryTarget } from '../taste/fanTarget';
import { scoreSceneInterestBoost } from '../taste/sceneMatching';
import {
  eventToSceneDiscoveryTarget,
  isSportsOrWorldCupContent,
  joinLowerCase,
  type SceneDiscoveryTarget,
} from '../taste/sceneTarget';
import { scoreFanPassportEventBoost } from '../taste/teamRanking';
import { isOffInterestBucket, type UserDiscoveryWeights } from '../taste/userWeights';

export interface PersonalizedDiscoveryResult<Item> extends DiscoveryInterleaveResult<Item> {
  topCategories: DiscoveryBucketCounts;
}

const CITY_BONUS = 4;
const PLACE_CITY_BONUS = 3;
const TEAM_CODE_PREFIX = '(?:team|country|supporter|fans?)[:_ -]';

type Token = { token: string; pattern: RegExp };

/** For texts in lower case. */
function wholeToken(label: string, prefix = ''): Token | null {
  const token = label.trim().toLowerCase();
  return token
    ? { token, pattern: new RegExp(`(?:^|[^a-z0-9])${prefix}${escapeRegExp(token)}(?![a-z0-9])`) }
    : null;
}

/** A short code can be an everyday word ("us"), so it counts only after a prefix such as "team". */
function teamCode(code: string): Token | null {
  return wholeToken(code, code.trim().length <= 2 ? TEAM_CODE_PREFIX : '');
}

const affinitiesOf = memoizeByObject((weights: UserDiscoveryWeights) => {
  const worth = (points: number, labels: readonly string[]) =>
    labels.map((label) => ({ points, found: wholeToken(label) }));
  return [
    ...worth(18, weights.teamLabels),
    ...weights.teamCodes.map((code) => ({ points: 12, found: teamCode(code) })),
    ...worth(10, weights.tribeLabels),
    ...worth(6, weights.interestLabels),
    ...worth(4, weights.cultureLabels),
    ...worth(8, weights.vibeLabels),
  ];
});

export function scoreTextAffinity(text: string, weights: UserDiscoveryWeights): number {
  const lowerCase = text.toLowerCase();
  // Phones match patterns slowly, and most texts don't contain the token at all.
  return affinitiesOf(weights).reduce(
    (sum, { points, found }) =>
      found && lowerCase.includes(found.token) && found.pattern.test(lowerCase) ? sum + points : sum,
    0,
  );
}

function scoreFanInterest(target: SceneDiscoveryTarget, weights: UserDiscoveryWeights): number {
  const { fanPassportInterest: interest, fanPassportRanking: ranking } = weights;
  const { event } = target;
  if (!(interest ?? ranking) || !isSportsOrWorldCupContent(target)) return 0;
  if (interest)
    return scoreFanPassportInterestBoost(event ? eventToDiscoveryTarget(event) : target, interest);
  return event && ranking ? scoreFanPassportEventBoost(event, ranking) : 0;
}

type ScoredContent = {
  bucket: DiscoveryBucket;
  text: string;
  target: SceneDiscoveryTarget;
  cityBonus: number;
};

function scoreContent(
  { bucket, text, target, cityBonus }: ScoredContent,
  weights: UserDiscoveryWeights,
): number {
  const score =
    weights.bucketWeights[bucket] +
    scoreTextAffinity(text, weights) +
    (weights.sceneInterest ? scoreSceneInterestBoost(target, weights.sceneInterest) : 0) +
    scoreFanInterest(target, weights) +
    (isInPreferredCity(target, weights) ? cityBonus : 0);
  if (!weights.hasPreferences) return score;
  return score * (isOffInterestBucket(bucket, weights) ? weights.discoveryShare : weights.matchedShare);
}

const contentOfEvent = memoizeByObject((event: DiscoveryEvent): ScoredContent => ({
  bucket: normalizeEventDiscoveryBucket(event),
  text: joinLowerCase([event.title, event.venue.name, event.venue.location.city, ...event.tags]),
  target: eventToSceneDiscoveryTarget(event),
  cityBonus: CITY_BONUS,
}));

const scorerFor = memoizeByObject((weights: UserDiscoveryWeights) =>
  memoizeByObject((event: DiscoveryEvent) => scoreContent(contentOfEvent(event), weights)),
);

export function scoreDiscoveryEventForUser(event: DiscoveryEvent, weights: UserDiscoveryWeights): number {
  return scorerFor(weights)(event);
}

export function scoreWatchPlaceForUser(
  { name, venueType, cityName, cityKey }: RankablePlace,
  weights: UserDiscoveryWeights,
): number {
  const content = {
    bucket: normalizeVenueTypeDiscoveryBucket(venueType),
    text: joinLowerCase([name, cityName]),
    target: { title: name, venueType, cityName, cityKey },
    cityBonus: PLACE_CITY_BONUS,
  };
  return scoreContent(content, weights);
}

export function scorePulseCardForUser(card: RankablePulseCard, weights: UserDiscoveryWeights): number {
  const { title, activityText, category, venueName, city, cityKey } = card;
  const tags = [card.neighborhood, card.creatorName, card.hostName];
  const content = {
    bucket: normalizePulseCardDiscoveryBucket(card),
    text: joinLowerCase([title, venueName, city, activityText]),
    target: { title, description: activityText, tags, category, venueName, cityName: city, cityKey },
    cityBonus: CITY_BONUS,
  };
  return scoreContent(content, weights);
}

interface PersonalizeOptions<Item> {
  limit?: number;
  getBucket: (item: Item) => DiscoveryBucket;
  scoreItem: (item: Item, weights: UserDiscoveryWeights) => number;
  getStableKey: (item: Item) => string;
}

export function personalizeAndInterleaveDiscoveryItems<Item>(
  items: readonly Item[],
  weights: UserDiscoveryWeights,
  { limit, getBucket, scoreItem, getStableKey }: PersonalizeOptions<Item>,
): PersonalizedDiscoveryResult<Item> {
  const bucketOrder = weights.hasPreferences
    ? sortByScore(DISCOVERY_BUCKET_ORDER, (bucket) => weights.bucketWeights[bucket])
    : DISCOVERY_BUCKET_ORDER;
  const bestFirst = sortByScore(
    items,
    (item) => scoreItem(item, weights),
    (a, b) => compareText(getStableKey(a), getStableKey(b)),
  );
  const result = interleaveDiscoveryFeed(bestFirst, { limit, getBucket, bucketOrder });
  return { ...result, topCategories: pickTopCategories(result.bucketCounts) };
}

type Limit = { limit?: number };

export function personalizeDiscoveryEvents(
  events: readonly DiscoveryEvent[],
  weights: UserDiscoveryWeights,
  { limit }: Limit = {},
) {
  return personalizeAndInterleaveDiscoveryItems(events, weights, {
    limit,
    getBucket: normalizeEventDiscoveryBucket,
    scoreItem: scoreDiscoveryEventForUser,
    getStableKey: ({ id }) => id,
  });
}

export function personalizeDiscoveryPulseCards<Card extends RankablePulseCard>(
  cards: readonly Card[],
  weights: UserDiscoveryWeights,
  { limit }: Limit = {},
) {
  return personalizeAndInterleaveDiscoveryItems<Card>(cards, weights, {
    limit,
    getBucket: normalizePulseCardDiscoveryBucket,
    scoreItem: scorePulseCardForUser,
    getStableKey: ({ eventId, id }) => eventId ?? id,
  });
}

export function personalizeDiscoveryWatchPlaces<Place extends RankablePlace>(
  places: readonly Place[],
  weights: UserDiscoveryWeights,
  { limit }: Required<Limit>,
) {
  return personalizeAndInterleaveDiscoveryItems<Place>(places, weights, {
    limit,
    getBucket: ({ venueType }) => normalizeVenueTypeDiscoveryBucket(venueType),
    scoreItem: scoreWatchPlaceForUser,
    getStableKey: ({ id }) => id,
  });
}
