import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { unique } from '@/core/values/lists';
import { beginPublicationAttempt, type PublicationAttempt } from '@/services/pulse/content/publications';

import { callProfileProcedure } from './profileProcedures';

const UPDATES_PER_ENTITY = 20;
const MAX_FOLLOWED_ENTITIES = 8;

/** A message from a professional profile, such as that of a promoter, to its followers. */
export type PromoterUpdate = {
  id: string;
  entityId: string;
  authorUserId: string | null;
  body: string;
  publishedAt: string;
  eventIds: string[];
};

export type FollowedEntityUpdate = PromoterUpdate & {
  entityName: string;
  entityType: string;
  /** Like `eventIds`, contains only the events that the reader may see. */
  events: { id: string; title: string }[];
};

const UPDATE_SELECT =
  'id, entity_id, author_user_id, body, published_at, events:promoter_update_events(event_id, event:watch_events(title)), entity:public_entities!inner(name, entity_type)';

async function readUpdates(
  match: { entityIds: string[] } | { updateId: string },
): Promise<BackendResult<FollowedEntityUpdate[]>> {
  const read = beginRead({ feature: 'professional', action: 'readPromoterUpdates' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const query = client.from('promoter_updates').select(UPDATE_SELECT);
  const { data, error } = await ('updateId' in match
    ? query.eq('id', match.updateId)
    : query
        .in('entity_id', match.entityIds)
        .order('published_at', { ascending: false })
        .limit(UPDATES_PER_ENTITY * match.entityIds.length));
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data.map((row) => ({
      id: row.id,
      entityId: row.entity_id,
      authorUserId: row.author_user_id,
      body: row.body,
      publishedAt: row.published_at ?? '',
      eventIds: row.events.map(({ event_id }) => event_id),
      events: row.events.map(({ event_id: id, event }) => ({ id, title: event.title })),
      entityName: row.entity.name.trim(),
      entityType: row.entity.entity_type,
    })),
  );
}

export function fetchPromoterUpdates(entityId: string): Promise<BackendResult<FollowedEntityUpdate[]>> {
  return readUpdates({ entityIds: [entityId] });
}

export async function fetchPromoterUpdate(
  updateId: string,
): Promise<BackendResult<FollowedEntityUpdate | null>> {
  return mapBackendResult(await readUpdates({ updateId }), ([update = null]) => update);
}

export async function fetchPublishedUpdatesForFollowedEntities(
  entityIds: readonly string[],
): Promise<BackendResult<FollowedEntityUpdate[]>> {
  const ids = unique(entityIds.map((id) => id.trim()).filter(Boolean)).slice(0, MAX_FOLLOWED_ENTITIES);
  return ids.length > 0 ? readUpdates({ entityIds: ids }) : createBackendSuccess([]);
}

export function publishPromoterUpdate(
  update: { entityId: string; body: string; eventIds?: readonly string[] },
  { publicationId, attempt }: PublicationAttempt = beginPublicationAttempt(),
): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'publishPromoterUpdate',
    refusals: {
      not_authorized: 'professional.refusals.notManager',
      event_not_linked_to_entity: 'professional.refusals.eventNotLinked',
      blocked_by_policy: 'professional.refusals.words',
    },
    fallback: 'professional.refusals.publishFailed',
    call: (client) =>
      client.rpc('publish_promoter_update', {
        p_entity_id: update.entityId,
        p_body: update.body.trim(),
        p_event_ids: unique(update.eventIds ?? []),
        p_publication_id: publicationId,
        p_attempt: attempt,
      }),
  });
}
