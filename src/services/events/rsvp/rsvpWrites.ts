import type { PostgrestError } from '@supabase/supabase-js';

import type { BackendClient } from '@/core/backend/client';
import { isNetworkError, isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess, type BackendErrorResult, type BackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import type { UnknownRecord } from '@/core/values/read';

import { clientActsFor } from '../memberScope';
import { RSVP_MIRROR_TABLE, RSVP_TABLE, type RsvpAnswer, type RsvpKey, type RsvpTable } from './rsvpTables';

/** `isCurrent` answers false once the account that the caller captured is no longer signed in. */
type Scoped = { isCurrent?: () => boolean };
export type RsvpWriteRequest = RsvpAnswer & Scoped;
export type RsvpDeleteRequest = RsvpKey & Scoped;
export type RsvpWriteResult = { accepted: true; writePath: 'contract' };

/** Answers the failure, or null once the backend has proved the change. */
type TableStep = (table: RsvpTable) => Promise<BackendErrorResult | null>;

const REFUSALS = [
  { reason: 'rsvp_closed', userMessage: 'RSVP for this event has closed.' },
  { reason: 'event_full', userMessage: 'This event is full.' },
];

const fail = createFailures({ feature: 'pulse', action: 'rsvp' });
const always = () => true;
const staleRsvp = () => fail.accountChanged('rsvp_session_changed', { sourceStatus: 'backend' });
const unproved = (message: string, cause?: unknown) =>
  fail.withCode('SUPABASE_ERROR', message, { sourceStatus: 'backend', cause });

function queryFailure(error: PostgrestError, change: 'write' | 'delete'): BackendErrorResult {
  const options = { sourceStatus: 'fallback', cause: error } as const;
  const refusal = REFUSALS.find(({ reason }) => error.message.toLowerCase().includes(reason));
  if (refusal)
    return fail.invalid(error.message, { ...options, recoverable: false, userMessage: refusal.userMessage });
  if (isPermissionError(error)) {
    return fail.withCode('RLS_DENIED', error.message, {
      ...options,
      recoverable: true,
      userMessage: 'Your RSVP could not be confirmed by the server. Please try again.',
    });
  }
  // The client answers a lost connection instead of throwing it, and that is worth a retry.
  if (isNetworkError(error)) return fail.withCode('NETWORK_ERROR', `rsvp_${change}_failed`, options);
  return fail.withCode('SUPABASE_ERROR', error.message, { ...options, recoverable: false });
}

function isRowOf(row: UnknownRecord | null, table: RsvpTable, { eventId, userId }: RsvpKey): boolean {
  return row !== null && isUuid(row.id) && row[table.eventColumn] === eventId && row.user_id === userId;
}

async function writeRow(client: BackendClient, table: RsvpTable, request: RsvpWriteRequest) {
  const { userId, isCurrent = always } = request;
  const existing = await table.find(client, request);
  if (!isCurrent()) return staleRsvp();
  if (existing.error) return queryFailure(existing.error, 'write');
  if (!(await clientActsFor(client, userId, isCurrent))) return staleRsvp();

  const { data, error } = await (existing.data
    ? table.update(client, existing.data.id, request)
    : table.insert(client, request));
  if (!isCurrent()) return staleRsvp();
  if (error) return queryFailure(error, 'write');
  return isRowOf(data, table, request) && data?.status === request.intent
    ? null
    : unproved('rsvp_receipt_invalid');
}

async function deleteRow(client: BackendClient, table: RsvpTable, request: RsvpDeleteRequest) {
  const { userId, isCurrent = always } = request;
  if (!(await clientActsFor(client, userId, isCurrent))) return staleRsvp();

  const { data, error } = await table.remove(client, request);
  if (!isCurrent()) return staleRsvp();
  if (error) return queryFailure(error, 'delete');
  if (data) return isRowOf(data, table, request) ? null : unproved('rsvp_receipt_invalid');

  // No row came back: either there was none, or row rules kept it.
  if (!(await clientActsFor(client, userId, isCurrent))) return staleRsvp();
  const left = await table.find(client, request);
  if (!isCurrent()) return staleRsvp();
  return left.error || left.data ? unproved('rsvp_cancel_unconfirmed', left.error ?? undefined) : null;
}

/** A failed mirror does not undo the change: the result is then "mixed". */
async function changeAndMirror(
  step: TableStep,
  { isCurrent = always }: Scoped,
): Promise<BackendResult<RsvpWriteResult>> {
  if (!isCurrent()) return staleRsvp();
  const failure = await step(RSVP_TABLE);
  if (failure) return failure;

  const mirrorFailed = await step(RSVP_MIRROR_TABLE).then(Boolean, () => true);
  if (!isCurrent()) return staleRsvp();
  return createBackendSuccess({ accepted: true, writePath: 'contract' }, mirrorFailed ? 'mixed' : 'backend');
}

export function writeRsvpWithFallback(
  client: BackendClient,
  request: RsvpWriteRequest,
): Promise<BackendResult<RsvpWriteResult>> {
  return changeAndMirror((table) => writeRow(client, table, request), request);
}

/** Cancelling an RSVP that does not exist succeeds. */
export function deleteRsvpWithFallback(
  client: BackendClient,
  request: RsvpDeleteRequest,
): Promise<BackendResult<RsvpWriteResult>> {
  return changeAndMirror((table) => deleteRow(client, table, request), request);
}
