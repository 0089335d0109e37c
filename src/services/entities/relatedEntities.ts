/*
 * Finds the entities connected to a profile: those credited on the same events and, for a team,
 * its scenes. It first gathers ids for each list and then loads all entities in one read. The ids
 * are kept in their lists meanwhile, because the loaded map knows neither role nor order.
 */
import type { BackendClient } from '@/core/backend/client';
import { unique } from '@/core/values/lists';
import {
  connectionRolesForEntityType,
  emptyConnections,
  type ConnectionRole,
  type EntityConnections,
} from '@/domain/entities/entityConnections';
import type { PublicEntityType } from '@/domain/entities/publicEntity';

import { fetchPublicEntitiesByIds } from './publicEntities';
import { readOrReject } from './readOrEmpty';

const LIMIT_PER_ROLE = 12;

/**
 * Goes from the entity's own credits to their events and from there to the other credits on them.
 * The filters on `event.credits` narrow the nested rows, so the entity itself is left out. If it
 * has two credits on one event, that event's other credits come back twice.
 */
async function fetchSharedCredits(client: BackendClient, entityId: string, roles: readonly ConnectionRole[]) {
  if (roles.length === 0) return [];

  const { data } = await client
    .from('event_entities')
    .select('event:watch_events!inner(credits:event_entities(public_entity_id, role))')
    .eq('public_entity_id', entityId)
    .in('event.credits.role', roles)
    .neq('event.credits.public_entity_id', entityId)
    .throwOnError();
  return data.flatMap(({ event }) => event.credits);
}

async function fetchSceneIdsForTeamEntity(
  client: BackendClient,
  entityId: string,
  limit: number,
): Promise<string[]> {
  const team = await client
    .from('team_public_entities')
    .select('team_id')
    .eq('public_entity_id', entityId)
    .maybeSingle()
    .throwOnError();
  // Without a linked team there is no id to search scenes by.
  if (!team.data) return [];

  const { data } = await client
    .from('scene_public_entities')
    .select('public_entity_id, scenes!inner(related_team_id)')
    .eq('scenes.related_team_id', team.data.team_id)
    .neq('public_entity_id', entityId)
    .limit(limit)
    .throwOnError();
  return data.map((link) => link.public_entity_id);
}

/** Each role's list is limited before the entities are read. So inactive entities make a list shorter. */
export function fetchRelatedEntitiesForProfile(
  entityId: string,
  {
    entityType,
    limitPerRole = LIMIT_PER_ROLE,
  }: { entityType?: PublicEntityType; limitPerRole?: number } = {},
): Promise<EntityConnections> {
  return readOrReject(emptyConnections(), async (client) => {
    if (!entityId) return emptyConnections();

    const [credits, sceneIds] = await Promise.all([
      fetchSharedCredits(client, entityId, connectionRolesForEntityType(entityType)),
      entityType === 'team' ? fetchSceneIdsForTeamEntity(client, entityId, limitPerRole) : [],
    ]);
    // Duplicates go before the cut. With a limit of 2, the ids a, a, b, c give a and b, where
    // cutting first would leave only a.
    const idsOf = (...roles: string[]) =>
      unique(
        credits.filter(({ role }) => roles.includes(role)).map((credit) => credit.public_entity_id),
      ).slice(0, limitPerRole);
    // Organizers and promoters share one list and one limit, and an entity with both roles takes
    // one place in it.
    const ids = {
      artists: idsOf('artist'),
      venues: idsOf('venue'),
      organizers: idsOf('organizer', 'promoter'),
      curators: idsOf('curator'),
    };

    const entities = await fetchPublicEntitiesByIds(client, [...Object.values(ids).flat(), ...sceneIds]);
    // Walks the list and not the map, which keeps the order of the ids and skips entities that
    // weren't loaded.
    const found = (list: string[]) => list.flatMap((id) => entities.get(id) ?? []);
    return {
      artists: found(ids.artists),
      venues: found(ids.venues),
      organizers: found(ids.organizers),
      curators: found(ids.curators),
      scenes: found(sceneIds),
    };
  });
}
