import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import type { Json, TablesUpdate } from '@/core/backend/database.generated';
import { isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import {
  type BackendError,
  type BackendErrorResult,
  type BackendResult,
  createBackendSuccess,
} from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { readRecord, readString } from '@/core/values/read';
import { stripUnenforcedCreateExtras } from '@/domain/create/sourcePayloadExtras';

export type WatchEventPatch = TablesUpdate<'watch_events'>;

export type StoredEventState = {
  status: string;
  pendingReview: boolean;
  cityKey: string | null;
  /** Only `readEventState` sets this. */
  hostIds?: string[];
};

/** A key whose value is undefined is deleted. */
export type SourcePayloadPatch = Record<string, Json | undefined>;

const fail = createFailures({ feature: 'create', action: 'update' }, 'write');

function refuse(reason: string, userMessage: TranslationKey, cause?: unknown): BackendErrorResult {
  return fail.invalid(reason, { userMessage, cause, sourceStatus: 'backend', recoverable: false });
}

export function refuseLeftDraft(cause?: unknown): BackendErrorResult {
  return refuse('event_left_draft', 'outcomes.eventLeftDraft', cause);
}

/** The editor shows the date field after this error. */
export function refuseEndedEvent(cause?: unknown): BackendErrorResult {
  return refuse('event_already_over', 'outcomes.eventAlreadyOver', cause);
}

export function refuseClosedEvent(cause?: unknown): BackendErrorResult {
  return refuse('event_closed', 'outcomes.eventClosed', cause);
}

const HAS_GUESTS = 'event_has_guests';

/** The event can't be made public, because guests have already sent an RSVP or shared something there. */
export const isRefusedForGuests = (error: BackendError) => error.message === HAS_GUESTS;

const ALREADY_PUBLISHED = 'event_already_published';

/** Returns the event's id if the draft was refused because it has already published this event. */
export const findPublishedEvent = ({ message, cause }: BackendError) =>
  message === ALREADY_PUBLISHED ? readString(readRecord(cause).details) : null;

const REFUSALS = new Map<unknown, (cause: unknown) => BackendErrorResult>([
  ['event_left_draft', refuseLeftDraft],
  ['event_already_over', refuseEndedEvent],
  ['event_closed', refuseClosedEvent],
  [ALREADY_PUBLISHED, (cause) => refuse(ALREADY_PUBLISHED, 'outcomes.eventAlreadyPublished', cause)],
  [HAS_GUESTS, (cause) => refuse(HAS_GUESTS, 'outcomes.eventHasGuests', cause)],
]);

export function refuseKnownEventError(error: unknown): BackendErrorResult | null {
  return REFUSALS.get(readRecord(error).message)?.(error) ?? null;
}

function deny(cause?: unknown): BackendErrorResult {
  return fail.withCode('RLS_DENIED', 'watch_event_update_denied', {
    cause,
    recoverable: true,
    userMessage: 'outcomes.eventUpdateNotYours',
  });
}

export function normalizeWatchEventWriteFailure(error: unknown): BackendErrorResult {
  const refusal = refuseKnownEventError(error);
  if (refusal) return refusal;
  return isPermissionError(error) ? deny(error) : fail.fromDatabase(error, { sourceStatus: 'fallback' });
}

export async function beginEventWrite(
  eventId: string,
  action = 'update',
): Promise<BackendResult<MemberOperation>> {
  if (!isUuid(eventId)) {
    return fail.invalid('event_id_not_backend_uuid', { sourceStatus: 'fallback', recoverable: false });
  }
  const write = await beginWrite({ feature: 'create', action, kind: 'create' });
  if (write.ok || write.error.code !== 'AUTH_SESSION_MISSING') return write;
  return { ...write, error: { ...write.error, userMessage: t('outcomes.eventUpdateRealAccount') } };
}

type StateRow = { status: string; review_status: string; city_key: string | null };

function toState({ status, review_status, city_key: cityKey }: StateRow): StoredEventState {
  return { status, pendingReview: status !== 'draft' && review_status !== 'approved', cityKey };
}

export async function patchWatchEvent(
  { client, account }: MemberOperation,
  eventId: string,
  patch: WatchEventPatch,
): Promise<BackendResult<StoredEventState>> {
  const { data, error } = await client
    .from('watch_events')
    .update(patch)
    .eq('id', eventId)
    .select('status, review_status, city_key')
    .maybeSingle();

  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return normalizeWatchEventWriteFailure(error);
  // Row-level security hides other people's events instead of raising an error.
  return data ? createBackendSuccess(toState(data)) : deny();
}

export async function readEventState(
  { client }: MemberOperation,
  eventId: string,
): Promise<BackendResult<StoredEventState>> {
  const { data, error } = await client
    .from('watch_events')
    .select('status, review_status, city_key, event_hosts(user_id)')
    .eq('id', eventId)
    .single();
  return error
    ? fail.fromDatabase(error)
    : createBackendSuccess({ ...toState(data), hostIds: data.event_hosts.map((host) => host.user_id) });
}

const asPayload = (payload: Json): SourcePayloadPatch =>
  typeof payload === 'object' && payload !== null && !Array.isArray(payload) ? payload : {};

export async function readStoredPayload(
  { client, account }: MemberOperation,
  eventId: string,
): Promise<BackendResult<SourcePayloadPatch>> {
  const { data, error } = await client
    .from('watch_events')
    .select('source_payload')
    .eq('id', eventId)
    .maybeSingle();

  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.fromDatabase(error, { unreachable: 'update_event_payload_failed' });
  return data ? createBackendSuccess(asPayload(data.source_payload)) : deny();
}

export function mergeWatchEventSourcePayload(
  stored: SourcePayloadPatch,
  patch: SourcePayloadPatch,
): SourcePayloadPatch {
  return { ...stripUnenforcedCreateExtras(stored), ...patch };
}
