import { singleFlight } from '@/core/async/inFlight';
import { withTimeout } from '@/core/async/timeout';
import { getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import {
  describeActivityFailure,
  type GlobeCityActivityMap,
  parseGlobeCityActivityRows,
} from '@/domain/globe/cityActivity';

type VerifiedCityActivity = { rows: GlobeCityActivityMap; fetchedAt: number };

export const GLOBE_CITY_ACTIVITY_REQUEST_TIMEOUT_MS = 15_000;

/** Thrown if this backend doesn't provide the counts at all. */
export class GlobeCityActivityUnavailableError extends Error {
  override name = 'GlobeCityActivityUnavailableError';
}

let known: { lastResult: VerifiedCityActivity | null; isMissing: boolean } = {
  lastResult: null,
  isMissing: false,
};

export const getKnownCityActivity = () => known;

export async function fetchGlobeCityActivity(): Promise<GlobeCityActivityMap> {
  const client = getSupabaseSafe();
  if (!client) throw new Error(describeActivityFailure('supabase_not_configured'));

  const { data, error } = await client.rpc('ov_get_globe_city_activity_v1');
  if (error) {
    const Failure = isMissingProcedureError(error) ? GlobeCityActivityUnavailableError : Error;
    throw new Failure(describeActivityFailure(error.message));
  }
  if (!Array.isArray(data)) throw new Error(describeActivityFailure('invalid_response'));
  return parseGlobeCityActivityRows(data);
}

export const refreshGlobeCityActivity = singleFlight(async () => {
  try {
    const rows = await withTimeout(
      fetchGlobeCityActivity(),
      GLOBE_CITY_ACTIVITY_REQUEST_TIMEOUT_MS,
      describeActivityFailure('request_timeout'),
    );
    known = { lastResult: { rows, fetchedAt: Date.now() }, isMissing: false };
    return true;
  } catch (error) {
    if (error instanceof GlobeCityActivityUnavailableError) known = { ...known, isMissing: true };
    return false;
  }
});
