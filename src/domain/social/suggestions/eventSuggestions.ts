/*
 * Builds follow suggestions from discovery events and from linked artists and organizers. An event
 * can yield its teams, a venue, an organizer and the event itself, scored by attendance, the
 * viewer's taste and points for the kind. The results of all events are then freed of followed
 * subjects, sorted, reduced to one item per id, and returned with a few events at the end. Linked
 * entities skip the taste score and are scored by their number of events.
 */
import { isUuid } from '@/core/text/uuid';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isIngestionSourceDisplayName } from '@/domain/events/sources/ingestionSources';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { isBrokenEventTitle } from '@/domain/pulse/activity/activityNames';
import { normalizeEventDiscoveryBucket } from '@/domain/ranking/buckets';
import { scoreDiscoveryEventForUser } from '@/domain/ranking/scores/memberScore';
import { collectSceneInterestMatches } from '@/domain/ranking/taste/sceneMatching';
import { eventToSceneDiscoveryTarget } from '@/domain/ranking/taste/sceneTarget';
import { isOffInterestBucket, type UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';

import { SUGGESTION_REASONS as REASONS } from './reasonText';
import { buildSuggestion, type SuggestedFollowItem } from './suggestion';
import { suggestTeamsOfEvent } from './teamSuggestions';

export type LinkedEntitySuggestion = {
  /** The id of a public entity, or else of an organizer. */
  entityId: string;
  /**
   * Tells which of the two ids `entityId` is. Only if this is true does the suggestion carry a
   * `publicEntityId`.
   */
  isPublicEntity: boolean;
  entityType: 'artist' | 'organizer';
  name: string;
  avatarUrl: string | null;
  isVerified: boolean;
  eventCount: number;
};

type Taste = { discoveryWeights: UserDiscoveryWeights; viewerTeamCodes: ReadonlySet<string> };

const MAX_EVENT_SUGGESTIONS = 2;
const MAX_POPULARITY = 50;
const POINTS = { venue: 15, organizer: 6, linkedEvent: 5, verified: 5 };
const EVENT_POPULARITY_SHARE = 0.35;

const SCENE_MATCH_REASONS = new Set([
  'category_match',
  'intent_match',
  'venue_vibe_match',
  'language_match',
  'culture_match',
  'tribe_match',
]);

/**
 * Without preferences nothing matches. A bucket other than `other` that isn't off-interest is
 * enough by itself; otherwise a scene match counts only if its reason is in `SCENE_MATCH_REASONS`.
 */
function matchesScene(event: DiscoveryEvent, weights: UserDiscoveryWeights): boolean {
  if (!weights.hasPreferences) return false;
  const bucket = normalizeEventDiscoveryBucket(event);
  if (bucket !== 'other' && !isOffInterestBucket(bucket, weights)) return true;
  if (!weights.sceneInterest) return false;
  return collectSceneInterestMatches(eventToSceneDiscoveryTarget(event), weights.sceneInterest).some(
    ({ reason }) => SCENE_MATCH_REASONS.has(reason),
  );
}

function suggestFromEvent(
  event: DiscoveryEvent,
  { discoveryWeights, viewerTeamCodes }: Taste,
): SuggestedFollowItem[] {
  const { venue, organizerId, organizerName = '' } = event;
  // `|| 0` turns NaN into 0, because `Math.max` would pass NaN on and break the sort by score.
  // Negative scores also become 0.
  const affinity = discoveryWeights.hasPreferences
    ? Math.max(0, Math.round(scoreDiscoveryEventForUser(event, discoveryWeights)) || 0)
    : 0;
  // A missing count becomes 0, and a large one is capped, so 400 guests count as 50 and can't
  // outweigh taste without limit.
  const popularity = clamp(event.goingCount || 0, 0, MAX_POPULARITY);
  const isMatch = matchesScene(event, discoveryWeights);

  // Needs a UUID as the venue's id, a name, and a venue that isn't unlisted. An image that merely
  // repeats the event's image is left out.
  const venueItem =
    isUuid(venue.id) && venue.name && !venue.isUnlisted
      ? buildSuggestion('venue', venue.id, {
          displayName: venue.name,
          subtitle: venue.location.city,
          avatarUrl: venue.image && venue.image !== event.image ? venue.image : null,
          reason: isMatch ? REASONS.yourScene : REASONS.nearbyVenue,
          score: popularity + affinity + POINTS.venue,
        })
      : null;
  const organizerItem =
    isUuid(organizerId) && !isIngestionSourceDisplayName(organizerName)
      ? buildSuggestion('organizer', organizerId, {
          displayName: organizerName.trim(),
          reason: isMatch ? REASONS.hostsYourScene : REASONS.hostsEvents,
          score: popularity + affinity + POINTS.organizer,
        })
      : null;
  // An event gets only 35% of the popularity, rounded down. With 50 guests and an affinity of 10,
  // the event scores 17 + 10 = 27, while its venue scores 50 + 10 + 15 = 75.
  const eventItem = isBrokenEventTitle(event.title)
    ? null
    : buildSuggestion('event', event.id, {
        displayName: event.title,
        subtitle: venue.name,
        avatarUrl: event.image && !event.imageIsFallback ? event.image : null,
        reason: isMatch ? REASONS.yourInterests : REASONS.suggested,
        score: Math.floor(popularity * EVENT_POPULARITY_SHARE) + affinity,
        eventId: event.id,
        startTime: event.startTime,
        isAllDay: isAllDayEvent(event),
        cityKey: event.cityKey,
      });

  const teams = suggestTeamsOfEvent(event, popularity + affinity, viewerTeamCodes);
  return [...teams, venueItem, organizerItem, eventItem].filter(isPresent);
}

/** A team may be followed under one of its other codes. */
function canonicalKey(key: string): string {
  return key.startsWith('team:') ? `team:${canonicalNationalTeamCode(key.slice('team:'.length))}` : key;
}

export function buildEntityFollowSuggestionsFromEvents(
  events: readonly DiscoveryEvent[],
  followedKeys: ReadonlySet<string>,
  taste: Taste,
): SuggestedFollowItem[] {
  // Followed keys and candidate ids both go through `canonicalKey`. If only one side did, a team
  // followed under another code would be suggested again.
  const followed = new Set([...followedKeys].map(canonicalKey));
  const candidates = events
    .flatMap((event) => suggestFromEvent(event, taste))
    .filter(({ id }) => !followed.has(canonicalKey(id)))
    .sort((one, other) => other.score - one.score || one.id.localeCompare(other.id));
  // The sort must come first: a venue with several events appears once per event, and `uniqueBy`
  // keeps the first item, which is the one with the highest score.
  const best = uniqueBy(candidates, ({ id }) => id);
  // Events come after all other kinds, whatever their score.
  return [
    ...best.filter(({ entityKind }) => entityKind !== 'event'),
    ...best.filter(({ entityKind }) => entityKind === 'event').slice(0, MAX_EVENT_SUGGESTIONS),
  ];
}

export function buildLinkedEntityFollowSuggestions(
  entities: readonly LinkedEntitySuggestion[],
  followedKeys: ReadonlySet<string>,
  cityKey: string | null,
): SuggestedFollowItem[] {
  // A verified organizer with three events scores 5 * 3 + 5 = 20. The order of `entities` is kept,
  // and ids are compared directly because no teams occur here.
  return entities
    .map(({ entityId, isPublicEntity, entityType, name, avatarUrl, isVerified, eventCount }) =>
      buildSuggestion(entityType, entityId, {
        displayName: name,
        avatarUrl,
        reason: entityType === 'artist' ? REASONS.nearbyArtist : REASONS.hostsEvents,
        score: POINTS.linkedEvent * eventCount + (isVerified ? POINTS.verified : 0),
        isVerified,
        cityKey,
        ...(isPublicEntity && { publicEntityId: entityId }),
      }),
    )
    .filter(({ id }) => !followedKeys.has(id));
}
