import type { PostgrestError } from '@supabase/supabase-js';

import { isNetworkError } from '@/core/backend/databaseErrors';
import type { Failures } from '@/core/backend/failures';
import { findRefusal } from '@/core/backend/refusals';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { invalidateEventRoomResource } from '@/core/cache/eventRoomCache';
import { isUuid } from '@/core/text/uuid';
import { logActivityAsync } from '@/core/usage/activityLog';
import { readRecord } from '@/core/values/read';
import { beginAttendanceWrite } from '@/services/events/attendanceWrite';
import { isClientSignedInAs } from '@/services/events/memberScope';
import { getCheckInDeviceCoordinates } from '@/services/geography/deviceLocation';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const MAX_ACCURACY_METERS = 100;
const TRY_AGAIN = 'outcomes.pulseCouldNotCheckInTryAgain';
const FALLBACK = { sourceStatus: 'fallback' } as const;

const REFUSALS = {
  event_access_denied: 'outcomes.pulseYouCannotCheckInToThis',
  too_far_from_venue: 'outcomes.pulseYouNeedToBeAtThis',
  gps_accuracy_too_low: 'outcomes.pulseGpsIsTooImpreciseToConfirm',
  venue_coordinates_missing: 'outcomes.pulseThisEventDoesNotHaveA',
  checkin_closed: 'outcomes.pulseCheckInIsOpenFromAn',
} as const;

function explainRefusal(fail: Failures, cause: PostgrestError): BackendErrorResult {
  if (isNetworkError(cause))
    return fail.withCode('NETWORK_ERROR', 'checkin_write_failed', { ...FALLBACK, cause });

  const [reason, userMessage = TRY_AGAIN] = findRefusal(REFUSALS, cause) ?? [];
  return fail.invalid(cause.message || 'checkin_geofence_failed', {
    ...FALLBACK,
    cause,
    userMessage,
    recoverable: reason !== 'event_access_denied',
  });
}

/** May show the location prompt. Without a precise position, the error is "checkin_location_required". */
export async function submitPulseCheckIn(event: {
  eventId: string;
}): Promise<BackendResult<{ accepted: true }>> {
  const write = await beginAttendanceWrite('checkin', event);
  if (!write.ok) return write;

  const { client, userId, eventId, fail, isCurrent, stale } = write.data;
  const position = await getCheckInDeviceCoordinates();
  if (!isCurrent()) return stale();

  const accuracy = position?.accuracyMeters ?? 0;
  if (!position || !(accuracy > 0 && accuracy <= MAX_ACCURACY_METERS)) {
    return fail.invalid('checkin_location_required', {
      ...FALLBACK,
      userMessage: 'outcomes.pulseWeNeedAFreshPreciseLocation',
    });
  }
  if (!(await isClientSignedInAs(client, userId, isCurrent))) {
    return isCurrent()
      ? fail.accountChanged('supabase_session_user_mismatch', {
          ...FALLBACK,
          userMessage: 'outcomes.pulseSignInAgainBeforeCheckingIn',
        })
      : stale();
  }

  const { data, error } = await withTransientRetry(
    () =>
      client.rpc('check_in_at_event', {
        p_event_id: eventId,
        p_lat: position.latitude,
        p_lng: position.longitude,
        p_accuracy_m: accuracy,
      }),
    isCurrent,
  );
  if (!isCurrent()) return stale();
  if (error) return explainRefusal(fail, error);

  const receipt = readRecord(data);
  if (receipt.accepted !== true || !isUuid(receipt.checkin_id))
    return fail.invalid('checkin_not_accepted', { ...FALLBACK, userMessage: TRY_AGAIN });

  logActivityAsync({ userId, activityType: 'check_in', entityType: 'event', entityId: eventId });
  invalidateEventRoomResource(eventId, 'people');
  notifyLocalPulseContentPublished();
  void useProfileStore.getState().reloadProfile();
  return createBackendSuccess({ accepted: true });
}
