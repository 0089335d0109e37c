import type { PostgrestError } from '@supabase/supabase-js';

import type { BackendClient } from '@/core/backend/client';
import { isNetworkError, isPermissionError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { findRefusal } from '@/core/backend/refusals';
import { createBackendSuccess, type BackendErrorResult, type BackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import type { UnknownRecord } from '@/core/values/read';

import { isClientSignedInAs } from '../memberScope';
import {
  deleteRsvpRow,
  findRsvpRow,
  insertRsvpRow,
  type RsvpAnswer,
  type RsvpKey,
  updateRsvpRow,
} from './rsvpRows';

type Scoped = { isCurrent?: () => boolean };
export type RsvpWriteRequest = RsvpAnswer & Scoped;
export type RsvpDeleteRequest = RsvpKey & Scoped;
export type RsvpWriteResult = { accepted: true; writePath: 'contract' };

const REFUSALS = { rsvp_closed: 'outcomes.rsvpClosed', event_full: 'outcomes.eventFull' } as const;

const fail = createFailures({ feature: 'pulse', action: 'rsvp' }, 'write');
const always = () => true;
const staleRsvp = () => fail.accountChanged('rsvp_session_changed', { sourceStatus: 'backend' });
const unproved = (message: string, cause?: unknown) =>
  fail.withCode('SUPABASE_ERROR', message, { sourceStatus: 'backend', cause });

function queryFailure(error: PostgrestError, change: 'write' | 'delete'): BackendErrorResult {
  const options = { sourceStatus: 'fallback', cause: error } as const;
  const refusal = findRefusal(REFUSALS, error);
  if (refusal)
    return fail.invalid(error.message, { ...options, recoverable: false, userMessage: refusal[1] });
  if (isPermissionError(error)) {
    return fail.withCode('RLS_DENIED', error.message, {
      ...options,
      recoverable: true,
      userMessage: 'outcomes.rsvpUnconfirmed',
    });
  }
  // The client returns a lost connection as an error instead of throwing it. The member can retry then.
  if (isNetworkError(error)) return fail.withCode('NETWORK_ERROR', `rsvp_${change}_failed`, options);
  return fail.withCode('SUPABASE_ERROR', error.message, { ...options, recoverable: false });
}

const accepted = () => createBackendSuccess<RsvpWriteResult>({ accepted: true, writePath: 'contract' });

function isRowOf(row: UnknownRecord, { eventId, userId }: RsvpKey): boolean {
  return isUuid(row.id) && row.event_id === eventId && row.user_id === userId;
}

async function storeAnswer(client: BackendClient, request: RsvpWriteRequest, storedId?: string) {
  if (storedId) return updateRsvpRow(client, storedId, request);
  const inserted = await insertRsvpRow(client, request);
  if (!isUniqueViolation(inserted.error)) return inserted;
  // Another device, or an earlier attempt that timed out, has already stored an RSVP. Update that row.
  const { data: first } = await findRsvpRow(client, request);
  return first ? updateRsvpRow(client, first.id, request) : inserted;
}

export async function writeRsvpWithFallback(
  client: BackendClient,
  request: RsvpWriteRequest,
): Promise<BackendResult<RsvpWriteResult>> {
  const { userId, isCurrent = always } = request;
  if (!isCurrent()) return staleRsvp();
  const existing = await findRsvpRow(client, request);
  if (!isCurrent()) return staleRsvp();
  if (existing.error) return queryFailure(existing.error, 'write');
  if (!(await isClientSignedInAs(client, userId, isCurrent))) return staleRsvp();

  const { data, error } = await storeAnswer(client, request, existing.data?.id);
  if (!isCurrent()) return staleRsvp();
  if (error) {
    // The response may have been lost, so check whether the RSVP was stored.
    const stored = isNetworkError(error) ? await findRsvpRow(client, request) : null;
    if (!isCurrent()) return staleRsvp();
    return stored?.data?.status === request.intent ? accepted() : queryFailure(error, 'write');
  }
  return data && isRowOf(data, request) && data.status === request.intent
    ? accepted()
    : unproved('rsvp_receipt_invalid');
}

export async function deleteRsvpWithFallback(
  client: BackendClient,
  request: RsvpDeleteRequest,
): Promise<BackendResult<RsvpWriteResult>> {
  const { userId, isCurrent = always } = request;
  if (!(await isClientSignedInAs(client, userId, isCurrent))) return staleRsvp();

  const { data, error } = await deleteRsvpRow(client, request);
  if (!isCurrent()) return staleRsvp();
  if (error && !isNetworkError(error)) return queryFailure(error, 'delete');
  if (data) return isRowOf(data, request) ? accepted() : unproved('rsvp_receipt_invalid');

  // No row was returned. Either there was none, row-level security refused, or the response got lost. Read the row
  // again to find out.
  if (!(await isClientSignedInAs(client, userId, isCurrent))) return staleRsvp();
  const left = await findRsvpRow(client, request);
  if (!isCurrent()) return staleRsvp();
  if (error && (left.error || left.data)) return queryFailure(error, 'delete');
  return left.error || left.data ? unproved('rsvp_cancel_unconfirmed', left.error ?? undefined) : accepted();
}
