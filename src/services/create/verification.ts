import { createFailures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { canUserRequestEventVerification } from '@/domain/events/trust/trustBadge';

import { logCreatePublishDev } from './createPublishLog';

const VERIFICATION_TYPES = ['verified_host', 'venue_verified', 'partner', 'official'] as const;
type EventVerificationType = (typeof VERIFICATION_TYPES)[number];

type VerificationRequest = { eventId: string; requestedType?: EventVerificationType; evidenceUrl?: string };

const LABEL = { feature: 'create', action: 'requestVerification' };
const FALLBACK = { sourceStatus: 'fallback' } as const;
const FINAL = { ...FALLBACK, recoverable: false } as const;
const failures = createFailures(LABEL);

export const requestEventVerification = neverThrowing(
  { ...LABEL, message: 'request_event_verification_failed' },
  async ({
    requestedType = 'verified_host',
    evidenceUrl,
    ...request
  }: VerificationRequest): Promise<BackendResult<{ queued: true }>> => {
    const eventId = request.eventId.trim();
    if (!isUuid(eventId)) return failures.invalid('event_id_invalid', FINAL);
    if (!isOneOf(requestedType, VERIFICATION_TYPES))
      return failures.invalid('verification_type_invalid', FINAL);
    const write = await beginWrite({ ...LABEL, kind: 'create' });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const event = await client
      .from('watch_events')
      .select('id, status, verification_status, created_by')
      .eq('id', eventId)
      .maybeSingle();
    if (!account.isCurrent()) return fail.accountChanged();
    if (event.error) return fail.fromDatabase(event.error, FALLBACK);
    if (!event.data) return fail.notFound('watch_event_not_found', FINAL);
    if (event.data.created_by !== userId) {
      const userMessage = 'outcomes.eventVerificationOwnerOnly';
      return fail.withCode('RLS_DENIED', 'verification_request_not_owner', { ...FINAL, userMessage });
    }
    if (!canUserRequestEventVerification(event.data.verification_status)) {
      const userMessage = 'outcomes.eventVerificationPending';
      return fail.invalid('verification_already_pending_or_granted', { ...FINAL, userMessage });
    }

    const now = nowIso();
    const update = await client
      .from('watch_events')
      .update({
        verification_status: 'pending',
        verification_requested_at: now,
        trust_badge: 'verification_pending',
        updated_at: now,
      })
      .match({ id: eventId, created_by: userId })
      .select('id')
      .maybeSingle();
    if (!account.isCurrent()) return fail.accountChanged();
    if (update.error) return fail.fromDatabase(update.error, FALLBACK);
    if (!update.data) {
      const userMessage = 'outcomes.eventUpdateUnconfirmed';
      const options = { ...FALLBACK, recoverable: true, userMessage } as const;
      return fail.withCode('RLS_DENIED', 'verification_event_update_not_confirmed', options);
    }

    // The event is already marked as waiting for staff, so the request counts even if adding this note fails.
    const { error } = await client.rpc('enqueue_event_verification_review_system', {
      p_watch_event_id: eventId,
      p_requested_type: requestedType,
      p_evidence_url: trimToUndefined(evidenceUrl),
    });
    if (error) logCreatePublishDev('verification_note_failed', eventId, error);
    return createBackendSuccess({ queued: true });
  },
);
