import { beginMemberRead, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { isUuid } from '@/core/text/uuid';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { EMPTY_USER_EVENT_MEMBERSHIP } from '@/domain/events/social/eventMembership';
import type { DiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import { buildInterestSignature } from '@/domain/ranking/feed/seeds';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { collectFollowedUserIds, followDedupeKey } from '@/domain/social/followList';
import { findFollowRecords } from '@/domain/social/followTarget';
import {
  buildEntityFollowSuggestionsFromEvents,
  buildLinkedEntityFollowSuggestions,
} from '@/domain/social/suggestions/eventSuggestions';
import { mergeSuggestedFollows, suggestionIdentity } from '@/domain/social/suggestions/mergeSuggestions';
import {
  type SuggestedFollowItem,
  type SuggestedUserViewerContext,
  toFollowTarget,
} from '@/domain/social/suggestions/suggestion';
import {
  buildLocalProTeamSuggestions,
  buildPreferredTeamSuggestions,
  type PreferredTeams,
  withFewLocalTeams,
} from '@/domain/social/suggestions/teamSuggestions';
import { suggestedUserEligibilitySignature } from '@/domain/social/suggestions/viewerContext';
import { getDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import type { DiscoveryFoundationScope } from '@/services/discovery/foundationScope';
import { fetchUserEventMembership } from '@/services/events/eventMembership';
import { fetchBridgedOrganizerMemberships } from '@/services/professional/organizerMemberships';

import { fetchUserFollows } from '../userFollows';
import { fetchDismissedSuggestionKeys } from './dismissals';
import { fetchLinkedEntitySuggestions, fetchLocalEventOrganizerSuggestions } from './linkedEntities';
import { getSuggestedUsersForMe } from './suggestedUsers';

export type SuggestedFollowsRequest = {
  limit: number;
  location: DiscoveryFoundationScope['location'] & Pick<DiscoveryLocation, 'source'>;
  viewer: Omit<SuggestedUserViewerContext, 'followedUserIds'>;
  discoveryWeights: UserDiscoveryWeights;
  preferredTeams: PreferredTeams;
};

/** Limited because the ids of these events are part of one request's URL. */
const MAX_EVENTS_FOR_CREDITS = 80;

/** Requests with the same scope may share a result. */
export function describeSuggestionScope({
  limit,
  viewer,
  discoveryWeights,
  preferredTeams,
}: SuggestedFollowsRequest): string {
  return [
    viewer.viewerUserId,
    limit,
    suggestedUserEligibilitySignature(viewer),
    buildInterestSignature(discoveryWeights),
    preferredTeams.americanFootballFavoriteIds.join(),
  ].join(':');
}

/** `fetchUserFollows` doesn't return these ids, because it builds an organizer's key from its name. */
async function readFollowedOrganizerKeys({ client, userId }: MemberOperation): Promise<string[]> {
  const { data } = await client
    .from('entity_follows')
    .select('entity:public_entities!inner (id, link:organizer_public_entities (organizer_id))')
    .eq('follower_user_id', userId)
    .eq('entity.entity_type', 'organizer');
  return (data ?? [])
    .flatMap(({ entity }) => [entity.id, entity.link?.organizer_id].filter(isUuid))
    .map((id) => `organizer:${id}`);
}

/** Members need no suggestions for organizers they run, or for events they host, have saved or have responded to. */
async function readOwnKeys({ userId }: MemberOperation): Promise<string[]> {
  const [organizers, events] = await Promise.all([
    fetchBridgedOrganizerMemberships(),
    fetchUserEventMembership({ userId, follows: [] }).catch(() => EMPTY_USER_EVENT_MEMBERSHIP),
  ]);
  const { memberships, bridged } = organizers.ok ? organizers.data : { memberships: [], bridged: [] };
  return [
    ...memberships.map(({ organizerId }) => `organizer:${organizerId}`),
    ...bridged.map(({ profile }) => `organizer:${profile.entityId}`),
    ...[...events.allInteractedEventIds].map((id) => `event:${id}`),
  ];
}

async function suggestEntities(
  events: readonly DiscoveryEvent[],
  followedKeys: ReadonlySet<string>,
  { location, viewer, discoveryWeights, preferredTeams }: SuggestedFollowsRequest,
): Promise<SuggestedFollowItem[]> {
  const { viewerBackendCityKey: cityKey, viewerTeamCodes } = viewer;
  const credited = events.slice(0, MAX_EVENTS_FOR_CREDITS);
  const linked = await Promise.all([
    fetchLinkedEntitySuggestions(credited.map((event) => event.backendEventId ?? event.id).filter(isUuid)),
    fetchLocalEventOrganizerSuggestions(credited),
  ]);
  return [
    ...buildPreferredTeamSuggestions(preferredTeams, followedKeys, cityKey),
    // If the city is unknown, another city is used instead. The teams of that city are not local to the member.
    ...buildLocalProTeamSuggestions(location.source === 'fallback' ? null : cityKey, followedKeys),
    ...buildEntityFollowSuggestionsFromEvents(events, followedKeys, { discoveryWeights, viewerTeamCodes }),
    ...buildLinkedEntityFollowSuggestions(linked.flat(), followedKeys, cityKey),
  ];
}

async function readSuggestedFollows(
  operation: MemberOperation,
  request: SuggestedFollowsRequest,
  forceRefresh: boolean,
): Promise<BackendResult<SuggestedFollowItem[]>> {
  const { userId, account, fail } = operation;
  const { limit, location, viewer } = request;
  const [follows, organizerKeys, ownKeys, dismissals, { events }] = await Promise.all([
    fetchUserFollows(),
    readFollowedOrganizerKeys(operation),
    readOwnKeys(operation),
    fetchDismissedSuggestionKeys(),
    getDiscoveryFoundation({ location, backendCityKey: viewer.viewerBackendCityKey, userId }),
  ]);
  if (!follows.ok) return follows;
  if (!dismissals.ok) return dismissals;

  const followedKeys = new Set([...follows.data.map(followDedupeKey), ...organizerKeys, ...ownKeys]);
  const [users, entities] = await Promise.all([
    getSuggestedUsersForMe(
      limit,
      { ...viewer, followedUserIds: collectFollowedUserIds(follows.data) },
      forceRefresh,
    ),
    suggestEntities(events, followedKeys, request),
  ]);
  if (!account.isCurrent()) return fail.accountChanged();
  if (!users.ok) return users;

  // Compare `suggestionIdentity` instead of ids. Otherwise, a dismissed organizer or a followed team could come back
  // under another key.
  const followedTeams = follows.data
    .filter(({ subjectType }) => subjectType === 'team')
    .map(({ id, displayName }) => ({ id, entityKind: 'team' as const, displayName }));
  const dismissed = entities.filter(({ id }) => dismissals.data.has(id));
  const settled = new Set([...followedTeams, ...dismissed].map(suggestionIdentity));
  const wanted = entities.filter((item) => {
    const target = toFollowTarget(item);
    const isFollowed = target !== null && findFollowRecords(target, follows.data, []).items.length > 0;
    return !isFollowed && !settled.has(suggestionIdentity(item));
  });
  const people = users.data.filter((user) => !dismissals.data.has(`user:${user.userId}`));
  return createBackendSuccess(mergeSuggestedFollows(people, withFewLocalTeams(wanted, limit), limit));
}

export async function fetchCachedSuggestedFollows(
  request: SuggestedFollowsRequest,
  forceRefresh = false,
): Promise<BackendResult<SuggestedFollowItem[]>> {
  const read = await beginMemberRead({ feature: 'suggestions', action: 'suggestFollows' });
  if (!read.ok) return read;

  const { data } = await getOrFetch(
    `suggestedFollows:${describeSuggestionScope(request)}`,
    () => readSuggestedFollows(read.data, request, forceRefresh),
    { ttlMs: CACHE_TTL.followingSuggestions, forceRefresh, shouldCache: ({ ok }) => ok },
  );
  return data;
}
