import { raceTimeout } from '@/core/async/timeout';
import { createFailures } from '@/core/backend/failures';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { type HospitalityEvent, mapHospitalityRow } from '@/domain/hospitality/hospitalityEvent';

import { isMissingHospitalityRpc, readHospitalityRpc } from './procedureVersions';

export const HOSPITALITY_PAGE_SIZE = 40;
const MAX_PAGE_SIZE = 100;
const HOSPITALITY_LIST_TIMEOUT_MS = 8 * SECOND_MS;
const HOSPITALITY_DETAIL_TIMEOUT_MS = 8 * SECOND_MS;
const FAILURES = {
  city: { missing: 'hospitality_city_rpc_unavailable', unreachable: 'hospitality_events_fetch_failed' },
  detail: { missing: 'hospitality_detail_rpc_unavailable', unreachable: 'hospitality_event_detail_failed' },
};

const label = { feature: 'hospitality', action: 'fetch_listings' };
const fail = createFailures(label);
const FALLBACK = { sourceStatus: 'fallback' } as const;
const invalidResponse = () => fail.withCode('SUPABASE_ERROR', 'hospitality_invalid_response', FALLBACK);

type Listings = BackendResult<HospitalityEvent[]>;

/** Rejects the whole response if any row is invalid or a duplicate. */
function toListings(
  { data, error }: { data: unknown; error: unknown },
  kind: keyof typeof FAILURES,
): Listings {
  const { missing, unreachable } = FAILURES[kind];
  if (isMissingHospitalityRpc(error)) return fail.withCode('SCHEMA_UNAVAILABLE', missing, FALLBACK);
  if (error) return fail.fromDatabase(error, { ...FALLBACK, unreachable });
  if (!Array.isArray(data)) return invalidResponse();

  const listings = uniqueBy(data.map(mapHospitalityRow).filter(isPresent), ({ id }) => id);
  return listings.length === data.length ? createBackendSuccess(listings) : invalidResponse();
}

type CityRequest = { cityKey: string; limit?: number; offset?: number; forceRefresh?: boolean };

export async function fetchHospitalityEventsForCity({
  cityKey,
  limit = HOSPITALITY_PAGE_SIZE,
  offset = 0,
  forceRefresh,
}: CityRequest): Promise<Listings> {
  const read = beginRead(label);
  if (!read.ok) return read;

  const { client } = read.data;
  const request = new AbortController();
  const page = {
    p_city_key: cityKey,
    p_limit: Math.min(limit, MAX_PAGE_SIZE),
    p_offset: Math.max(offset, 0),
  };
  const answer = await raceTimeout(
    readHospitalityRpc(
      client,
      'city',
      (version) => client.rpc(`get_hospitality_events_for_city${version}`, page).abortSignal(request.signal),
      forceRefresh,
    ),
    HOSPITALITY_LIST_TIMEOUT_MS,
    () => null,
  );
  if (answer) return toListings(answer, 'city');
  request.abort();
  return fail.withCode('NETWORK_ERROR', 'hospitality_events_timeout', FALLBACK);
}

export async function fetchHospitalityEventById(
  id: string,
  { forceRefresh = false } = {},
): Promise<BackendResult<HospitalityEvent | null>> {
  const read = beginRead(label);
  if (!read.ok) return read;

  const { client } = read.data;
  const answer = await raceTimeout(
    readHospitalityRpc(
      client,
      'detail',
      (version) => client.rpc(`get_hospitality_event_by_id${version}`, { p_event_id: id }),
      forceRefresh,
    ),
    HOSPITALITY_DETAIL_TIMEOUT_MS,
    () => null,
  );
  if (!answer) return fail.withCode('NETWORK_ERROR', 'hospitality_event_detail_timeout', FALLBACK);

  const listings = toListings(answer, 'detail');
  if (!listings.ok) return listings;
  if (listings.data.some((listing) => listing.id.toLowerCase() !== id.toLowerCase()))
    return invalidResponse();
  return createBackendSuccess(listings.data[0] ?? null);
}
