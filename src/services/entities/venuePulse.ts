/*
 * Asks a database function for one venue's social activity and parses the answer into the domain
 * type. A read that can't begin is returned unchanged, and a database error becomes a failure
 * result, so callers check `ok` first.
 */
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { parseVenueSocialPulse, type VenueSocialPulse } from '@/domain/entities/venuePulse';

export async function fetchVenueSocialPulse(watchPlaceId: string): Promise<BackendResult<VenueSocialPulse>> {
  const read = beginRead({ feature: 'venue_pulse', action: 'fetchVenueSocialPulse' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client.rpc('get_venue_social_pulse', { p_watch_place_id: watchPlaceId });
  return error ? fail.fromDatabase(error) : createBackendSuccess(parseVenueSocialPulse(data));
}
