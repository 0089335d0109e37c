/*
 * Builds separate maps of points per event from the member's profile, follows and dismissals, and
 * from city trends. Each builder defines how one event is scored and leaves the loop to
 * `toBoostMap`, which stores the result under the event's own id. Events without an effect are
 * left out, so readers must take a missing entry as 0. With no input to work from, the builders
 * return an empty map before looking at the events.
 */
import { sumBy, unique } from '@/core/values/lists';
import { isFiniteNumber } from '@/core/values/read';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { eventMatchesOrganizerFollow } from '@/domain/events/sources/organizerFollows';
import type { FollowSubject, FollowSubjectType } from '@/domain/social/followItem';
import { eventMatchesArtistFollow } from '@/domain/social/followMatching';

import type { AttendanceScores, ScoreMap, UserPreferenceProfile } from './preferenceProfile';
import type { CityTrendingSignal } from './socialSignals';

/** Keyed by event id. */
export type EventBoostMap = ReadonlyMap<string, number>;

/**
 * Multipliers for the scores in the profile. An organizer score of 2 adds 3 points, while the same
 * score for a city adds 0.6.
 */
const AFFINITY_WEIGHTS = {
  category: 1,
  organizer: 1.5,
  venue: 1.2,
  scene: 1.3,
  team: 1.4,
  neighborhood: 0.6,
  city: 0.3,
  vibe: 0.8,
};
/**
 * Limits the check-in scores as a whole, after weighting. The other scores of the profile have no
 * limit here.
 */
const MAX_ATTENDANCE_AFFINITY = 8;
const ENTITY_FOLLOW_BOOST = 6;
const NEGATIVE_FEEDBACK = -20;

function toBoostMap(
  events: readonly DiscoveryEvent[],
  boostOf: (event: DiscoveryEvent) => number,
): EventBoostMap {
  const boosts = new Map<string, number>();
  for (const event of events) {
    const boost = boostOf(event);
    if (boost !== 0 && Number.isFinite(boost)) boosts.set(event.id, boost);
  }
  return boosts;
}

/** Keys are free text, so a key such as "constructor" must not return an inherited property. */
function scoreOf(scores: ScoreMap, key: string | null | undefined): number | undefined {
  const score = key ? scores[key] : undefined;
  return isFiniteNumber(score) ? score : undefined;
}

/**
 * Repeated keys count once, so an event that lists a team twice doesn't get double points.
 */
function sumOf(scores: ScoreMap, keys: readonly string[] = []): number {
  return sumBy(unique(keys), (key) => scoreOf(scores, key) ?? 0);
}

function categoryAffinityScore(event: DiscoveryEvent, scores: ScoreMap): number {
  const canonical = getCanonicalEventCategory(event);
  // Fitness is shown as sports, and family as community. But a member who likes sports doesn't necessarily like
  // fitness events.
  const standsAlone = canonical === 'fitness' || canonical === 'family';
  // A score of 0 for the canonical category is an answer and stops the search; only a missing
  // score falls back to the event's category.
  return scoreOf(scores, canonical) ?? (standsAlone ? 0 : (scoreOf(scores, event.category) ?? 0));
}

/**
 * Averages over the tags that have a score, so extra tags neither raise nor dilute the result.
 * With scores of 4 and 2 and a third tag unknown, it is (4 + 2) / 2 = 3.
 */
function vibeMatchScore({ vibeTags = [] }: DiscoveryEvent, scores: ScoreMap): number {
  const scored = unique(vibeTags.filter((tag) => scoreOf(scores, tag) !== undefined));
  return scored.length > 0 ? sumOf(scores, scored) / scored.length : 0;
}

/**
 * Serves both sets of scores, since the profile has the same six maps as its `attendanceScores`.
 * Venue scores are looked up by `watchPlaceId`, not by the id of the event's venue.
 */
function sharedAffinityScore(event: DiscoveryEvent, scores: AttendanceScores): number {
  return (
    AFFINITY_WEIGHTS.category * categoryAffinityScore(event, scores.categoryScores) +
    AFFINITY_WEIGHTS.organizer * (scoreOf(scores.organizerScores, event.organizerId) ?? 0) +
    AFFINITY_WEIGHTS.venue * (scoreOf(scores.venueScores, event.watchPlaceId) ?? 0) +
    AFFINITY_WEIGHTS.neighborhood * (scoreOf(scores.neighborhoodScores, event.neighborhoodKey) ?? 0) +
    AFFINITY_WEIGHTS.city * (scoreOf(scores.cityScores, event.cityKey) ?? 0) +
    AFFINITY_WEIGHTS.vibe * vibeMatchScore(event, scores.vibeScores)
  );
}

/**
 * Checks only the maps that the boost uses. A profile with nothing but preferred days, times or
 * prices counts as empty.
 */
function hasAnyScore(profile: UserPreferenceProfile): boolean {
  const maps = [profile, profile.attendanceScores].flatMap((scores) => [
    scores.categoryScores,
    scores.organizerScores,
    scores.venueScores,
    scores.neighborhoodScores,
    scores.cityScores,
    scores.vibeScores,
  ]);
  return [...maps, profile.sceneScores, profile.teamScores].some((map) => Object.keys(map).length > 0);
}

export function buildPreferenceProfileBoostMap(
  events: readonly DiscoveryEvent[],
  profile: UserPreferenceProfile,
): EventBoostMap {
  if (!hasAnyScore(profile)) return new Map();
  return toBoostMap(
    events,
    (event) =>
      sharedAffinityScore(event, profile) +
      AFFINITY_WEIGHTS.scene * sumOf(profile.sceneScores, event.sceneIds) +
      AFFINITY_WEIGHTS.team * sumOf(profile.teamScores, event.teamIds) +
      Math.min(MAX_ATTENDANCE_AFFINITY, sharedAffinityScore(event, profile.attendanceScores)),
  );
}

export function buildEntityFollowBoostMap(
  events: readonly DiscoveryEvent[],
  follows: readonly FollowSubject[],
  boost = ENTITY_FOLLOW_BOOST,
): EventBoostMap {
  if (follows.length === 0) return new Map();
  // The keys and follow lists are prepared once, before the loop over the events. Venues, teams
  // and scenes compare by key, while artists and organizers need their own matching functions.
  const ofType = (type: FollowSubjectType) => follows.filter(({ subjectType }) => subjectType === type);
  const keysOf = (type: FollowSubjectType) => new Set(ofType(type).map(({ subjectKey }) => subjectKey));
  const venues = keysOf('venue');
  const teams = keysOf('team');
  const scenes = keysOf('scene');
  const artists = ofType('artist');
  const organizers = ofType('organizer');

  // One match is enough, and more don't add up: an event with a followed venue and a followed team
  // still gets a single `boost`.
  const isFollowed = (event: DiscoveryEvent) =>
    (event.watchPlaceId !== undefined && venues.has(event.watchPlaceId)) ||
    event.teamCodes?.some((code) => teams.has(code)) ||
    event.sceneIds?.some((id) => scenes.has(id)) ||
    artists.some((follow) => eventMatchesArtistFollow(event, follow)) ||
    organizers.some((follow) => eventMatchesOrganizerFollow(event, follow));
  return toBoostMap(events, (event) => (isFollowed(event) ? boost : 0));
}

export function buildTrendSignalBoostMap(
  events: readonly DiscoveryEvent[],
  signals: readonly CityTrendingSignal[],
): EventBoostMap {
  const best = new Map<string, number>();
  // Keeps the highest score if several topics point to the same event. Comparing with 0 at first
  // leaves out scores that aren't positive.
  for (const { topicType, relatedEventId, signalScore } of signals) {
    if (topicType === 'event' && relatedEventId && signalScore > (best.get(relatedEventId) ?? 0))
      best.set(relatedEventId, signalScore);
  }
  if (best.size === 0) return new Map();
  // Signals may name either id. The backend id is tried first, and an event without one uses its
  // own id for both lookups.
  return toBoostMap(events, ({ id, backendEventId = id }) => best.get(backendEventId) ?? best.get(id) ?? 0);
}

export function buildNegativeFeedbackMap(
  events: readonly DiscoveryEvent[],
  dismissedKeys: ReadonlySet<string>,
): EventBoostMap {
  if (dismissedKeys.size === 0) return new Map();
  // A dismissal stored under either id hides nothing by itself; it gives the event a single
  // negative value, even if both ids are present.
  return toBoostMap(events, ({ id, backendEventId = id }) =>
    dismissedKeys.has(`event:${id}`) || dismissedKeys.has(`event:${backendEventId}`) ? NEGATIVE_FEEDBACK : 0,
  );
}
