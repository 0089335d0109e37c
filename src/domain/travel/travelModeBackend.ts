import type { Tables } from '@/core/backend/database.generated';
import { slugify } from '@/core/text/slug';
import { firstNonBlank, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isRecord, readBoolean, readNumber, readNumeric, readRecord } from '@/core/values/read';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { getLocationAlias } from '@/domain/geography/markets/locationAliases';

import { sanitizeIncoherentTravelDates } from './travelLifecycle';
import { clearActiveTravelTripFields } from './travelModeState';
import type { TravelModeState } from './travelModeState';

const SYNCED = { syncPending: false, syncStatus: 'synced' } as const;

export function markTravelModeSynced(trip: TravelModeState): TravelModeState {
  return { ...trip, ...SYNCED };
}

function resolveTripTimeZone(trip: TravelModeState): string | null {
  const cityKey = trimToNull(trip.cityKey);
  const cityZone =
    cityKey && resolveDiscoveryCityTimezone(getLocationAlias(cityKey)?.parentCityKey ?? cityKey);
  return trimToNull(trip.timeZone) ?? cityZone;
}

export function mapTravelModeToSaveMyTravelModePayload(trip: TravelModeState) {
  return {
    enabled: trip.isActive,
    city: trimToNull(trip.city),
    city_name: trimToNull(trip.city),
    city_key: trimToNull(trip.cityKey),
    state: trimToNull(trip.state),
    country: trimToNull(trip.country),
    time_zone: resolveTripTimeZone(trip),
    start_date: trip.startDate ?? null,
    end_date: trip.endDate ?? null,
    travel_lat: readNumber(trip.lat),
    travel_lng: readNumber(trip.lng),
    client_mutation_id: trimToNull(trip.clientMutationId),
    revision: trip.revision ?? 0,
  };
}

export function mapTravelModeToFanPassportTripFields(trip: TravelModeState) {
  const payload = mapTravelModeToSaveMyTravelModePayload(trip);
  return {
    travel_mode_enabled: payload.enabled,
    travel_city: payload.city,
    travel_city_name: payload.city_name,
    travel_city_key: payload.city_key,
    travel_until: payload.end_date,
    travel_start_date: payload.start_date,
    travel_state: payload.state,
    travel_country: payload.country,
    travel_lat: payload.travel_lat,
    travel_lng: payload.travel_lng,
    travel_timezone: payload.time_zone,
    travel_revision: payload.revision,
    travel_client_mutation_id: payload.client_mutation_id,
  };
}

/**
 * The value of `travel_city_key` for a database without the newer trip columns. It is the key as a slug with hyphens,
 * or else the name as a slug with underscores.
 */
export function normalizeTravelCityKey(cityKey?: string | null, cityName?: string | null): string | null {
  const separator = trimToNull(cityKey) ? '-' : '_';
  return slugify(firstNonBlank(cityKey, cityName) ?? '', separator) || null;
}

export function isTravelRevisionStaleRpcResult(answer: unknown): boolean {
  return readRecord(answer).stale === true;
}

export function mapSaveMyTravelModeRpcToTravelMode(answer: unknown, sent: TravelModeState): TravelModeState {
  if (!isRecord(answer)) return markTravelModeSynced(sent);

  const sync = {
    revision: readNumeric(answer.revision) ?? sent.revision,
    clientMutationId: trimToUndefined(answer.client_mutation_id) ?? sent.clientMutationId,
    ...SYNCED,
  };
  if (!(readBoolean(answer.enabled) ?? sent.isActive))
    return { ...clearActiveTravelTripFields(sent), ...sync };

  // If the backend rejects a save as stale, it returns the stored trip. Don't fill that trip's missing fields from the
  // rejected save.
  const base = isTravelRevisionStaleRpcResult(answer) ? clearActiveTravelTripFields(sent) : sent;
  return sanitizeIncoherentTravelDates({
    ...base,
    ...sync,
    isActive: true,
    city: firstNonBlank(answer.destination_city_name, answer.destination_city) ?? base.city,
    cityKey: trimToUndefined(answer.destination_city_key) ?? base.cityKey,
    state: trimToUndefined(answer.destination_state) ?? base.state,
    country: trimToUndefined(answer.destination_country) ?? base.country,
    startDate: trimToUndefined(answer.start_date) ?? base.startDate,
    endDate: trimToUndefined(answer.end_date) ?? base.endDate,
    lat: readNumeric(answer.travel_lat) ?? base.lat,
    lng: readNumeric(answer.travel_lng) ?? base.lng,
    timeZone: firstNonBlank(answer.destination_time_zone, answer.time_zone, answer.timezone) ?? base.timeZone,
  });
}

export function mapFanPassportRowToTravelMode(row: Partial<Tables<'fan_passports'>>): TravelModeState | null {
  if (row.travel_mode_enabled === undefined) return null;
  return {
    isActive: row.travel_mode_enabled,
    city: firstNonBlank(row.travel_city_name, row.travel_city) ?? undefined,
    cityKey: trimToUndefined(row.travel_city_key),
    state: trimToUndefined(row.travel_state),
    country: trimToUndefined(row.travel_country),
    startDate: trimToUndefined(row.travel_start_date),
    endDate: trimToUndefined(row.travel_until),
    lat: row.travel_lat ?? undefined,
    lng: row.travel_lng ?? undefined,
    timeZone: trimToUndefined(row.travel_timezone),
    revision: row.travel_revision,
    clientMutationId: trimToUndefined(row.travel_client_mutation_id),
  };
}
