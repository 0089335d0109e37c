import type { BackendClient } from '@/core/backend/client';
import { collapseWhitespace } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readString } from '@/core/values/read';
import type { PublicEntityType } from '@/domain/entities/publicEntity';

import { readOrEmpty } from './readOrEmpty';

/** `canonicalId` is the id of the organizer, place, team or scene behind the entity. */
type EntityReference = { entityType: PublicEntityType; name: string; canonicalId?: string | null };

type EntityDescription = EntityReference &
  Partial<
    Record<
      'cityName' | 'websiteUrl' | 'externalId' | 'externalIdSource' | 'sourceName' | 'affiliationKey',
      string | null
    >
  >;

type EntityLink = { table: `${'organizer' | 'venue' | 'team' | 'scene'}_public_entities`; column: string };

const ENTITY_LINK_TABLES: Partial<Record<PublicEntityType, EntityLink>> = {
  organizer: { table: 'organizer_public_entities', column: 'organizer_id' },
  promoter: { table: 'organizer_public_entities', column: 'organizer_id' },
  venue: { table: 'venue_public_entities', column: 'watch_place_id' },
  team: { table: 'team_public_entities', column: 'team_id' },
  scene: { table: 'scene_public_entities', column: 'scene_id' },
};

async function findByAlias(
  client: BackendClient,
  { entityType, name }: EntityReference,
): Promise<string | null> {
  const alias = collapseWhitespace(name).toLowerCase();
  if (!alias) return null;

  const { data } = await client
    .from('entity_aliases')
    .select('entity_id, public_entities!inner(entity_type)')
    .eq('normalized_alias', alias)
    .eq('public_entities.entity_type', entityType)
    .limit(1)
    .maybeSingle()
    .throwOnError();
  return data?.entity_id ?? null;
}

const gatheredLookups = new Map<string, { ids: Set<string>; found: Promise<Map<string, string>> }>();

/** Combines lookups into one request, because all rows of a list ask at the same time. */
async function findLinkedEntityId(
  client: BackendClient,
  { table, column }: EntityLink,
  canonicalId: string,
): Promise<string | null> {
  // An invalid id would make the combined request fail.
  if (!isUuid(canonicalId)) return null;
  let lookup = gatheredLookups.get(table);
  if (!lookup) {
    const ids = new Set<string>();
    const found = Promise.resolve().then(async () => {
      gatheredLookups.delete(table);
      const { data } = await client
        .from(table)
        .select(`canonicalId:${column}, entityId:public_entity_id`)
        .filter(column, 'in', `(${[...ids].join()})`)
        .overrideTypes<{ canonicalId: string; entityId: string }[], { merge: false }>()
        .throwOnError();
      return new Map(data.map((row) => [row.canonicalId, row.entityId]));
    });
    lookup = { ids, found };
    gatheredLookups.set(table, lookup);
  }
  lookup.ids.add(canonicalId);
  return (await lookup.found).get(canonicalId) ?? null;
}

export async function findPublicEntityId(
  client: BackendClient,
  reference: EntityReference,
): Promise<string | null> {
  const link = ENTITY_LINK_TABLES[reference.entityType];
  if (!link) return findByAlias(client, reference);
  return reference.canonicalId ? findLinkedEntityId(client, link, reference.canonicalId) : null;
}

export function lookupPublicEntityId(reference: EntityReference): Promise<string | null> {
  return readOrEmpty(null, (client) => findPublicEntityId(client, reference));
}

const REFUSALS = ['42501', '22023'];

/** Returns null if the entity can't be created, for example because nobody is signed in. */
export async function findOrCreatePublicEntityId(
  client: BackendClient,
  entity: EntityDescription,
): Promise<string | null> {
  const name = entity.name.trim();
  if (!name) return null;
  const { data, error } = await client.rpc('resolve_or_create_public_entity', {
    p_entity_type: entity.entityType,
    p_name: name,
    p_city_name: entity.cityName ?? null,
    p_website_url: entity.websiteUrl ?? null,
    p_external_id: entity.externalId ?? null,
    p_external_id_source: entity.externalIdSource ?? null,
    p_source_name: entity.sourceName ?? null,
    p_canonical_id: entity.canonicalId ?? null,
    p_affiliation_key: entity.affiliationKey ?? null,
  });
  if (error && !REFUSALS.includes(error.code)) throw error;
  return readString(data);
}

export function resolveOrCreatePublicEntityId(entity: EntityDescription): Promise<string | null> {
  return readOrEmpty(null, (client) => findOrCreatePublicEntityId(client, entity));
}
