import {
  classifyDatabaseError,
  isMissingColumnError,
  isMissingProcedureError,
} from '@/core/backend/databaseErrors';
import type { Failures } from '@/core/backend/failures';
import type { MemberOperation } from '@/core/backend/operation';
import {
  type BackendErrorResult,
  type BackendResult,
  createBackendError,
  createBackendSuccess,
} from '@/core/backend/result';
import { validateTravelModeDraft } from '@/domain/travel/travelDraft';
import {
  isTravelRevisionStaleRpcResult,
  mapSaveMyTravelModeRpcToTravelMode,
  mapTravelModeToFanPassportTripFields,
  mapTravelModeToSaveMyTravelModePayload,
  markTravelModeSynced,
  normalizeTravelCityKey,
} from '@/domain/travel/travelModeBackend';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import { beginProfileWrite } from '@/services/profile/profileWrites';

export type TravelModeSave = {
  /** False if the backend has a newer trip. `travelMode` is then that trip. */
  saved: boolean;
  travelMode: TravelModeState;
  staleRejected: boolean;
};

function failSave(fail: Failures, error: { message: string }): BackendErrorResult {
  const options = {
    sourceStatus: 'fallback',
    userMessage: 'travelMode.save.failed',
  } as const;
  if (classifyDatabaseError(error) === 'SUPABASE_ERROR' && error.message.startsWith('travel_')) {
    return fail.invalid(error.message, {
      ...options,
      cause: error,
      recoverable: error.message.includes('travel_revision_stale'),
    });
  }
  return fail.fromDatabase(error, options);
}

/** For databases that do not have the procedure yet. They may also lack the newer trip columns. */
async function writeTripColumns({ client, userId }: MemberOperation, trip: TravelModeState) {
  const columns = mapTravelModeToFanPassportTripFields(trip);
  const full = await client
    .from('fan_passports')
    .upsert({ user_id: userId, ...columns }, { onConflict: 'user_id' });
  if (!isMissingColumnError(full.error)) return full;

  const { travel_mode_enabled, travel_city, travel_city_name, travel_until } = columns;
  const travel_city_key = normalizeTravelCityKey(trip.cityKey, trip.city);
  return client
    .from('fan_passports')
    .upsert(
      { user_id: userId, travel_mode_enabled, travel_city, travel_city_name, travel_city_key, travel_until },
      { onConflict: 'user_id' },
    );
}

export async function saveTravelModeCanonical(trip: TravelModeState): Promise<BackendResult<TravelModeSave>> {
  const draft = validateTravelModeDraft({
    enabled: trip.isActive,
    city: trip.city ?? '',
    startDate: trip.startDate ?? '',
    endDate: trip.endDate ?? '',
    // A trip that has already begun can be saved again.
    allowPastStart: true,
  });
  if (!draft.ok) {
    return createBackendError('VALIDATION_ERROR', draft.message, {
      sourceStatus: 'fallback',
      recoverable: false,
      userMessage: () => draft.message,
    });
  }

  const write = await beginProfileWrite('saveTravelModeCanonical');
  if (!write.ok) return write;

  const { client, account, fail } = write.data;
  const { data, error } = await client.rpc('save_my_travel_mode', {
    p_trip: mapTravelModeToSaveMyTravelModePayload(trip),
  });
  if (!account.isCurrent()) return fail.accountChanged();
  if (!error) {
    const staleRejected = isTravelRevisionStaleRpcResult(data);
    return createBackendSuccess({
      saved: !staleRejected,
      travelMode: mapSaveMyTravelModeRpcToTravelMode(data, trip),
      staleRejected,
    });
  }
  // Check only the error code. A refusal's message also contains the procedure's name, so the refusal could be mistaken
  // for a missing procedure. The write below doesn't check the revision, so it must not follow a refusal.
  if (!isMissingProcedureError(error)) return failSave(fail, error);

  const fallback = await writeTripColumns(write.data, trip);
  if (!account.isCurrent()) return fail.accountChanged();
  if (fallback.error) return failSave(fail, fallback.error);
  return createBackendSuccess({ saved: true, travelMode: markTravelModeSynced(trip), staleRejected: false });
}
