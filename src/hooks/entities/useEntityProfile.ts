import { useEffect } from 'react';

import { withTimeout } from '@/core/async/timeout';
import { isUuid } from '@/core/text/uuid';
import { pickChanged } from '@/core/values/edits';
import { emptyConnections } from '@/domain/entities/entityConnections';
import { toEntityEventFacts } from '@/domain/entities/entityEventPreview';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import type { ScopedReadOptions } from '@/hooks/reads/useScopedRead';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import {
  fetchSceneProfileDetails,
  fetchTeamProfileDetails,
  fetchVenueLocationDetails,
} from '@/services/entities/entityDetails';
import { fetchPastEventsForEntity, fetchUpcomingEventsForEntity } from '@/services/entities/entityEvents';
import { fetchFollowersYouKnowForEntity } from '@/services/entities/followersYouKnow';
import {
  type EntityProfileRequest,
  fetchEntityFollowerCount,
  fetchEntityRoles,
  fetchOrCreatePublicEntityByName,
  fetchSimilarPublicEntities,
} from '@/services/entities/publicEntities';
import { fetchRelatedEntitiesForProfile } from '@/services/entities/relatedEntities';
import { onEntityProfileSaved } from '@/services/professional/entityClaims';

import { useEntityEvents } from './useEntityEvents';

export const ENTITY_PROFILE_REQUEST_TIMEOUT_MS = 8000;

export type EntityProfileState = ReturnType<typeof useEntityProfile>;

function useProfileRead<Value>(
  scope: string | null,
  read: () => Promise<Value>,
  options?: ScopedReadOptions<Value>,
) {
  return useScopedValue(scope, () => withTimeout(read(), ENTITY_PROFILE_REQUEST_TIMEOUT_MS), options);
}

export function useEntityProfile({ entityType, name, cityKey, canonicalKey }: EntityProfileRequest) {
  const request = { entityType, name, cityKey, canonicalKey };
  const main = useProfileRead(
    JSON.stringify(request),
    () => fetchOrCreatePublicEntityByName(request),
    useWhileOpen(),
  );
  const { change } = main;
  // After editing the profile, its owner returns to this page. Show the new texts immediately.
  useEffect(
    () =>
      onEntityProfileSaved(({ entityId, ...edit }) =>
        change((found) => (found?.id === entityId ? { ...found, ...pickChanged(found, edit) } : found)),
      ),
    [change],
  );
  const entity = main.value ?? null;

  // A built-in team exists only in the app, so the backend has no sections for it.
  const id = entity && isUuid(entity.id) ? entity.id : '';
  const scope = id || null;
  const scopeOf = (type: EntityProfileRequest['entityType']) => (entity?.entityType === type ? scope : null);

  const upcoming = useEntityEvents(
    scope,
    (page) => fetchUpcomingEventsForEntity(id, page),
    ENTITY_PROFILE_REQUEST_TIMEOUT_MS,
  );
  const past = useEntityEvents(
    scope,
    (page) => fetchPastEventsForEntity(id, page),
    ENTITY_PROFILE_REQUEST_TIMEOUT_MS,
  );
  const followers = useProfileRead(scope, () => fetchEntityFollowerCount(id));
  const similar = useProfileRead(scope, () =>
    entity ? fetchSimilarPublicEntities({ ...entity, entityId: id }) : Promise.resolve([]),
  );
  const known = useProfileRead(useSessionOwnerId() && scope, () =>
    fetchFollowersYouKnowForEntity({ subjectType: entity?.entityType ?? '', subjectKey: id }),
  );
  const roles = useProfileRead(scope, () => fetchEntityRoles(id));
  const connections = useProfileRead(scope, () =>
    fetchRelatedEntitiesForProfile(id, { entityType: entity?.entityType }),
  );
  const venue = useProfileRead(scopeOf('venue'), () => fetchVenueLocationDetails(id));
  const team = useProfileRead(scopeOf('team'), () => fetchTeamProfileDetails(id));
  const scene = useProfileRead(scopeOf('scene'), () => fetchSceneProfileDetails(id));
  const sections = [upcoming, past, followers, similar, known, roles, connections, venue, team, scene];

  return {
    entity,
    isLoading: main.isLoading,
    loadFailed: main.hasFailed,
    notFound: main.value === null && !main.isLoading && !main.hasFailed,
    refetch: () => [main, ...sections].forEach((read) => void read.reload()),

    upcomingEvents: useListedEvents(upcoming.events, true, toEntityEventFacts),
    isLoadingEvents: [upcoming, past].some(({ status }) => status === 'loading'),
    eventsFailed: upcoming.status === 'failed',
    pastEvents: past.events,
    paging: { upcoming: upcoming.paging, past: past.paging },
    followerCount: followers.value ?? 0,
    recountFollowers: () => void followers.reload(),
    similarEntities: similar.value ?? [],
    followersYouKnow: known.value ?? [],
    isLoadingFollowersYouKnow: known.isLoading,
    /** The primary role is first. */
    roles: roles.value ?? [],
    connections: connections.value ?? emptyConnections(),
    venueLocation: venue.value ?? null,
    venueStatus: venue.status,
    teamDetails: team.value ?? null,
    sceneDetails: scene.value ?? null,
    sectionsFailed: sections.some(({ hasFailed }) => hasFailed),
    retrySections: () => sections.forEach((section) => section.hasFailed && void section.reload()),
  };
}
