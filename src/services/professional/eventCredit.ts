/*
 * Ties events to the professional profiles credited for them. One read gathers the identities that
 * a member can choose from, another lists the entities credited as hosts of an event, and a write
 * links an event to the chosen entity or to none.
 */
import { isPermissionError } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { HOSTING_CREDIT_ROLES } from '@/domain/professional/creditedEvent';
import { buildAvailableIdentities, type EntityIdentity } from '@/domain/professional/professionalIdentities';

import { fetchBridgedOrganizerMemberships } from './organizerMemberships';
import { fetchMyPromoterEntity } from './promoterProfile';

/**
 * The two reads don't depend on each other and run together. If either fails, so does the whole
 * call, because a partial list would look as if the member had fewer profiles. Memberships without
 * a public profile are left out, as there is no entity to link.
 */
export async function fetchMyLinkableProfessionalEntities(): Promise<BackendResult<EntityIdentity[]>> {
  const [promoter, memberships] = await Promise.all([
    fetchMyPromoterEntity(),
    fetchBridgedOrganizerMemberships(),
  ]);
  if (!promoter.ok) return promoter;
  if (!memberships.ok) return memberships;
  return createBackendSuccess(buildAvailableIdentities(promoter.data, memberships.data.bridged));
}

/**
 * Credits in other roles are ignored. An id appears once for each matching credit, so an entity
 * with two hosting roles on the event is listed twice.
 */
export async function fetchCreditedEntityIds(eventId: string): Promise<BackendResult<string[]>> {
  const read = beginRead({ feature: 'professional', action: 'fetchCreditedEntityIds' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  const { data, error } = await client
    .from('event_entities')
    .select('public_entity_id')
    .eq('event_id', eventId)
    .in('role', HOSTING_CREDIT_ROLES);
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(data.map(({ public_entity_id: entityId }) => entityId));
}

/** An event names only one of the member's profiles as its organizer. Pass null to name none. */
export const linkPublishedEventToChosenEntity = neverThrowing(
  { feature: 'professional', message: 'link_event_failed' },
  async (eventId: string, entityId: string | null): Promise<BackendResult<null>> => {
    const write = await beginWrite({ feature: 'professional', action: 'linkEvent', kind: 'generic' });
    if (!write.ok) return write;
    const { client, account, fail } = write.data;
    // A retry sends the same two ids again. A null `entityId` becomes undefined, so the argument
    // is left out of the request.
    const { error } = await withTransientRetry(() =>
      client.rpc('link_my_event_to_entity', { p_event_id: eventId, p_entity_id: entityId ?? undefined }),
    );
    // This comes before the error check because the member may have switched accounts during the
    // call. Neither success nor an error should then be reported to the new account.
    if (!account.isCurrent()) return fail.accountChanged();
    if (!error) return createBackendSuccess(null);
    const reason = isPermissionError(error) ? 'notManaged' : 'failed';
    return fail.fromDatabase(error, { userMessage: `create.professionalEntityLink.${reason}` });
  },
);
