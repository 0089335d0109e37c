import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { mapVenuePromoAccessStatusRpc, type VenuePromoAccess } from '@/domain/professional/venuePromoAccess';

export type VenuePromoRequestOutcome = 'submitted' | 'already_granted' | 'already_pending';

export async function fetchVenuePromoAccess(): Promise<BackendResult<VenuePromoAccess>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchVenuePromoAccess' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client.rpc('get_venue_promo_access_status');
  return error ? fail.fromDatabase(error) : createBackendSuccess(mapVenuePromoAccessStatusRpc(data));
}

export async function submitVenuePromoAccessRequest(
  notes?: string,
): Promise<BackendResult<VenuePromoRequestOutcome>> {
  const write = await beginWrite({
    feature: 'professional',
    action: 'submitVenuePromoAccessRequest',
    kind: 'create',
  });
  if (!write.ok) return write;

  const { client, fail } = write.data;
  const { error } = await client.rpc('enqueue_venue_promo_access_request', {
    p_notes: trimToNull(notes) ?? undefined,
  });
  if (!error) return createBackendSuccess('submitted');

  const reason = error.message.toLowerCase();
  if (reason.includes('venue_promo_access_already_granted')) return createBackendSuccess('already_granted');
  if (reason.includes('venue_promo_access_already_pending')) return createBackendSuccess('already_pending');
  return fail.fromDatabase(error, { userMessage: 'create.matchday.venuePromoRequest.error' });
}
