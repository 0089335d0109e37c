import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { mapPublicEntityRow, type PublicEntity, type PublicEntityType } from '@/domain/entities/publicEntity';
import { resolveLocalProTeamProfile } from '@/domain/sports/catalogs/localProTeams';

import { fetchEntityCategoryChipLabels } from './entityCategoryLabels';
import { lookupPublicEntityId, resolveOrCreatePublicEntityId } from './entityIds';
import { readOrEmpty } from './readOrEmpty';

export type EntityRole = { role: string; isPrimary: boolean };

const PUBLIC_ENTITY_SELECT =
  'id, entity_type, name, slug, avatar_url, cover_url, bio, city_name, region, country_code, categories, website_url, instagram_url, opportunity_status, looking_for, opportunity_types, opportunity_cities, opportunity_description, is_claimed, claimed_by_user_id, is_verified';
const SIMILAR_ENTITIES_LIMIT = 8;

/** Also finds an inactive or merged entity. Its approved categories replace the row's own. */
export function fetchPublicEntityById(entityId: string): Promise<PublicEntity | null> {
  return readOrEmpty(null, async (client) => {
    const [{ data }, labels] = await Promise.all([
      client.from('public_entities').select(PUBLIC_ENTITY_SELECT).eq('id', entityId).maybeSingle(),
      fetchEntityCategoryChipLabels(entityId),
    ]);
    const entity = data && mapPublicEntityRow(data);
    return entity && labels.length > 0 ? { ...entity, categories: labels } : entity;
  });
}

/** Only active entities that were not merged into another. */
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
    .is('merged_into_entity_id', null);
  const entities = data?.flatMap((row) => mapPublicEntityRow(row) ?? []);
  return new Map(entities?.map((entity) => [entity.id, entity]));
}

/** The entity behind a profile link. A name that the catalogue lacks becomes a new entity. */
export async function fetchOrCreatePublicEntityByName(request: {
  entityType: PublicEntityType;
  name?: string | null;
  cityKey?: string | null;
  /** The entity's own id, the id of its canonical record, or the key of a built-in team. */
  canonicalKey?: string | null;
}): Promise<PublicEntity | null> {
  const { entityType, cityKey, canonicalKey } = request;
  const builtInTeam = entityType === 'team' && canonicalKey && resolveLocalProTeamProfile(canonicalKey);
  if (builtInTeam) return builtInTeam;

  const canonicalId = isUuid(canonicalKey) ? canonicalKey : undefined;
  const entity = canonicalId && (await fetchPublicEntityById(canonicalId));
  if (entity) return entity;

  const reference = { entityType, name: request.name ?? '', canonicalId };
  const entityId =
    (await lookupPublicEntityId(reference)) ??
    (await resolveOrCreatePublicEntityId({ ...reference, cityName: cityKey }));
  return entityId ? fetchPublicEntityById(entityId) : null;
}

/** Others of the same type and city; only teams and scenes need no city. Throws when the query fails. */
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
  const city = cityName?.trim();
  // A built-in team's id is no UUID, and the backend would refuse it.
  if (!client || !isUuid(entityId) || (!city && entityType !== 'team' && entityType !== 'scene')) return [];

  const { data, error } = await client
    .from('public_entities')
    .select(PUBLIC_ENTITY_SELECT)
    .match({ entity_type: entityType, status: 'active', ...(city && { city_name: city }) })
    .neq('id', entityId)
    .limit(limit);
  if (error) throw new Error(error.message || 'related_entities_fetch_failed');
  return data.flatMap((row) => mapPublicEntityRow(row) ?? []);
}

/** The primary role first. Throws when the query fails. */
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

/** The server's count. Counting follow rows would miss everyone who keeps their follows private. */
export function fetchEntityFollowerCount(entityId: string): Promise<number> {
  return readOrEmpty(0, async (client) => {
    const { data } = await client
      .from('public_entities')
      .select('follower_count')
      .eq('id', entityId)
      .maybeSingle();
    return data?.follower_count ?? 0;
  });
}
