/*
 * Loads public entities by id, in bulk, by request or by likeness, with their roles and follower
 * counts. Rows pass through mapPublicEntityRow, and those it can't map are dropped. A profile
 * request tries the cheapest match first and creates an entity only when nothing is found, then
 * loads the result by id. Failed reads reject, while a missing client gives an empty value in the
 * functions that fetch the client themselves.
 */
import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { mapPublicEntityRow, type PublicEntity, type PublicEntityType } from '@/domain/entities/publicEntity';
import { resolveLocalProTeamProfile } from '@/domain/sports/catalogs/localProTeams';

import { fetchEntityCategoryChipLabels } from './entityCategoryLabels';
import { findOrCreatePublicEntityId, findPublicEntityId } from './entityIds';
import { readOrReject } from './readOrEmpty';

export type EntityRole = { role: string; isPrimary: boolean };

/**
 * Shared by the single, bulk and similar reads, so a column removed here disappears from all
 * three.
 */
const PUBLIC_ENTITY_SELECT =
  'id, entity_type, name, slug, avatar_url, cover_url, bio, city_name, region, country_code, categories, website_url, instagram_url, opportunity_status, looking_for, opportunity_types, opportunity_cities, opportunity_description, is_claimed, claimed_by_user_id, is_verified, status';
const SIMILAR_ENTITIES_LIMIT = 8;

/** Also loads inactive and merged entities. */
export function fetchPublicEntityById(entityId: string): Promise<PublicEntity | null> {
  return readOrReject(null, async (client) => {
    const [{ data }, labels] = await Promise.all([
      client
        .from('public_entities')
        .select(`${PUBLIC_ENTITY_SELECT}, accepts_messages`)
        .eq('id', entityId)
        .maybeSingle()
        .throwOnError(),
      fetchEntityCategoryChipLabels(entityId),
    ]);
    const entity = data && mapPublicEntityRow(data);
    // The labels replace the row's own categories only if there are some. Otherwise the row's
    // categories stay.
    return entity && labels.length > 0 ? { ...entity, categories: labels } : entity;
  });
}

/**
 * Ids that are unknown, inactive or merged have no key in the map. Its order isn't that of `ids`,
 * so callers that need an order must look up their own list.
 */
export async function fetchPublicEntitiesByIds(
  client: BackendClient,
  ids: string[],
): Promise<Map<string, PublicEntity>> {
  if (ids.length === 0) return new Map();

  const { data } = await client
    .from('public_entities')
    .select(PUBLIC_ENTITY_SELECT)
    .in('id', ids)
    .eq('status', 'active')
    .is('merged_into_entity_id', null)
    .throwOnError();
  const entities = data.flatMap((row) => mapPublicEntityRow(row) ?? []);
  return new Map(entities.map((entity) => [entity.id, entity]));
}

/**
 * Needs the type as well, because the same slug under another type must not match. More than one
 * matching row makes maybeSingle fail, and the call rejects.
 */
async function findIdBySlug(
  client: BackendClient,
  entityType: PublicEntityType,
  slug: string,
): Promise<string | null> {
  const { data } = await client
    .from('public_entities')
    .select('id')
    .match({ entity_type: entityType, slug })
    .maybeSingle()
    .throwOnError();
  return data?.id ?? null;
}

export type EntityProfileRequest = {
  entityType: PublicEntityType;
  name?: string | null;
  cityKey?: string | null;
  /** The entity's id or slug, the id of its canonical record, or the key of a built-in team. */
  canonicalKey?: string | null;
};

/**
 * Looks for a built-in team, then an entity with this id or slug, then the entity of a canonical
 * record or name, and only then tries to create one.
 */
export async function fetchOrCreatePublicEntityByName(
  request: EntityProfileRequest,
): Promise<PublicEntity | null> {
  const { entityType, cityKey, canonicalKey } = request;
  // Answered before a client is needed, so built-in teams also open without a backend.
  const builtInTeam = entityType === 'team' && canonicalKey && resolveLocalProTeamProfile(canonicalKey);
  if (builtInTeam) return builtInTeam;

  return readOrReject(null, async (client) => {
    // A UUID can be the entity's own id or that of its canonical record. It is tried as the first,
    // and if no entity has it, passed on as the second.
    const canonicalId = isUuid(canonicalKey) ? canonicalKey : undefined;
    const ownId = canonicalId ?? (canonicalKey && (await findIdBySlug(client, entityType, canonicalKey)));
    const entity = ownId && (await fetchPublicEntityById(ownId));
    if (entity) return entity;

    const reference = { entityType, name: request.name ?? '', canonicalId };
    // The city is given only to the second call, so it plays no part in the plain look-up.
    const entityId =
      (await findPublicEntityId(client, reference)) ??
      (await findOrCreatePublicEntityId(client, { ...reference, cityName: cityKey }));
    return entityId ? fetchPublicEntityById(entityId) : null;
  });
}

/**
 * Compares by type, and by city if there is one. Teams and scenes can do without a city, other
 * types can't. The filter on source_name names null explicitly, because in SQL a null is never
 * unequal to a value, and entities without a source would be lost.
 */
export async function fetchSimilarPublicEntities({
  entityId,
  entityType,
  cityName,
  limit = SIMILAR_ENTITIES_LIMIT,
}: {
  entityId: string;
  entityType: PublicEntityType;
  cityName?: string | null;
  limit?: number;
}): Promise<PublicEntity[]> {
  const client = getSupabaseSafe();
  // A city of blanks becomes an empty string and counts as missing.
  const city = cityName?.trim();
  // A built-in team's id isn't a UUID, so the backend would refuse it.
  if (!client || !isUuid(entityId) || (!city && entityType !== 'team' && entityType !== 'scene')) return [];

  // The filters on `unlisted` leave out venues that staff refused or haven't reviewed.
  const { data, error } = await client
    .from('public_entities')
    .select(`${PUBLIC_ENTITY_SELECT}, unlisted:venue_public_entities(place:watch_places!inner(id))`)
    .match({ entity_type: entityType, status: 'active', ...(city && { city_name: city }) })
    .or('source_name.is.null,source_name.neq.member_request')
    .eq('unlisted.place.is_listed', false)
    .is('unlisted', null)
    .neq('id', entityId)
    .limit(limit);
  if (error) throw new Error(error.message || 'related_entities_fetch_failed');
  return data.flatMap((row) => mapPublicEntityRow(row) ?? []);
}

/**
 * The main role comes first and the others follow by name, so a main 'venue' precedes 'organizer'.
 */
export async function fetchEntityRoles(entityId: string): Promise<EntityRole[]> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(entityId)) return [];

  const { data, error } = await client
    .from('entity_roles')
    .select('role, is_primary')
    .eq('public_entity_id', entityId)
    .order('is_primary', { ascending: false })
    .order('role');
  if (error) throw new Error(error.message || 'entity_roles_fetch_failed');
  return data.map((row) => ({ role: row.role, isPrimary: row.is_primary }));
}

/** Uses the server's count, because counting the visible rows would miss private follows. */
export async function fetchEntityFollowerCount(entityId: string): Promise<number> {
  // An id that isn't a UUID, such as a built-in team's, has no followers to count and sends no
  // request.
  if (!isUuid(entityId)) return 0;
  return readOrReject(0, async (client) => {
    const { data } = await client
      .from('public_entities')
      .select('follower_count')
      .eq('id', entityId)
      .maybeSingle()
      .throwOnError();
    return data?.follower_count ?? 0;
  });
}
