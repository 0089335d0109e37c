/*
 * Reads and records whether the signed-in member attended an event. Both functions check the
 * feature flag and the id before they contact the backend, and refuse an answer that arrives after
 * the account has changed. Database errors go through `explain`. Recording uses a database
 * procedure, and if a dismissal returns no id, the read function is called to see what is stored.
 */
import type { PostgrestError } from '@supabase/supabase-js';

import { featureFlags } from '@config/featureFlags';

import { createFailures, type Failures } from '@/core/backend/failures';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isUuid } from '@/core/text/uuid';
import { readOneOf } from '@/core/values/read';
import { isConfirmedSceneAttendance } from '@/domain/profile/content/sceneHistory';

/**
 * The status type is derived from this list, and `fetchMyEventAttendance` checks stored values
 * against it. A status that the database adds must be added here too, or reading it fails.
 */
const STATUSES = ['candidate', 'confirmed', 'dismissed'] as const;
const SESSION_CHANGED = 'attendance_session_changed';
const READ = { feature: 'scene_passport', action: 'fetch_my_event_attendance' };
const WRITE = { feature: 'scene_passport', action: 'record_my_event_attendance' };

export interface MyEventAttendance {
  eventId: string;
  status: (typeof STATUSES)[number] | null;
  confirmed: boolean;
}

type AttendanceResult = Promise<BackendResult<MyEventAttendance>>;

function toAttendance(eventId: string, status: MyEventAttendance['status']): MyEventAttendance {
  return { eventId, status, confirmed: isConfirmedSceneAttendance(status) };
}

/**
 * These refusals are recognised by text within the database message. If that text changes, the
 * error falls through to the general database failure, the only case that uses `unreachable`.
 */
function explain(fail: Failures, error: PostgrestError, unreachable: string) {
  const { message } = error;
  if (message.includes('not_authenticated')) return fail.withCode('AUTH_REQUIRED', message);
  if (message.includes('event_not_found')) return fail.notFound(message);
  return message.includes('attendance_requires_past_event')
    ? fail.invalid(message)
    : fail.fromDatabase(error, { unreachable });
}

export async function fetchMyEventAttendance(eventId: string): AttendanceResult {
  // For a read, a disabled feature or a malformed id means no known attendance, not an error. The
  // second argument tells callers why the status is null. Recording fails in both cases instead.
  if (!featureFlags.enableScenePassportHistory)
    return createBackendSuccess(toAttendance(eventId, null), 'disabled');
  if (!isUuid(eventId)) return createBackendSuccess(toAttendance(eventId, null), 'fallback');
  const read = await beginMemberRead(READ);
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  const { data, error } = await client
    .from('user_event_attendance')
    .select('id, event_id, user_id, status')
    .match({ event_id: eventId, user_id: userId })
    .maybeSingle();
  // This comes before the error and the data are looked at, because both belong to the account
  // that started the request.
  if (!account.isCurrent()) return fail.accountChanged(SESSION_CHANGED);
  if (error) return explain(fail, error, 'fetch_my_event_attendance_failed');

  const status = readOneOf(data?.status, STATUSES);
  // No row is a normal answer and gives a null status. A row whose status isn't in `STATUSES` is a
  // failure, so that it isn't mistaken for no attendance.
  if (data && !status) return fail.withCode('SUPABASE_ERROR', 'attendance_read_invalid');
  return createBackendSuccess(toAttendance(eventId, status));
}

export async function recordMyEventAttendance(eventId: string, attended: boolean): AttendanceResult {
  // Created here rather than taken from `beginWrite`, because the two checks below need it before
  // a write has begun.
  const fail = createFailures(WRITE, 'write');
  if (!featureFlags.enableScenePassportHistory)
    return fail.withCode('FEATURE_UNAVAILABLE', 'Rovez Ivovezid history is not enabled');
  if (!isUuid(eventId)) return fail.invalid('Attendance requires a published event');
  const write = await beginWrite(WRITE);
  if (!write.ok) return write;

  const { client, account } = write.data;
  // The call may be sent again after its reply was lost, so the procedure has to accept the same
  // answer twice.
  const { data, error } = await withTransientRetry(() =>
    client.rpc('record_my_event_attendance', { p_event_id: eventId, p_attended: attended }),
  );
  if (!account.isCurrent()) return fail.accountChanged(SESSION_CHANGED);
  if (error) return explain(fail, error, 'record_my_event_attendance_failed');
  // The status comes from the request and isn't read back: true gives `confirmed`, false gives
  // `dismissed`.
  if (isUuid(data)) return createBackendSuccess(toAttendance(eventId, attended ? 'confirmed' : 'dismissed'));

  // The procedure returned no id. This is a success only if there was no attendance to dismiss, so check that.
  const stored = attended ? null : await fetchMyEventAttendance(eventId);
  // The read above was another wait, so the account may have changed since the last check.
  if (!account.isCurrent()) return fail.accountChanged(SESSION_CHANGED);
  // After a confirmation `stored` is null, so a missing id ends in the failure below. So does a
  // dismissal if a status is still stored or the read failed.
  if (stored?.ok && stored.data.status === null) return stored;
  return fail.withCode('SUPABASE_ERROR', 'attendance_receipt_invalid', { sourceStatus: 'backend' });
}
