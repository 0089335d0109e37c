/*
 * Reads the pulse scores of a set of events into a map from event id to score. A failed read is
 * reported as a failure of this feature with its own message.
 */
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import { readCanonicalEventPulse } from '@/services/events/counts/canonicalPulse';

const fail = createFailures({ feature: 'professional', action: 'fetchEntityEventPulse' });

export async function fetchEntityEventPulse(
  eventIds: readonly string[],
): Promise<BackendResult<Map<string, number>>> {
  // Drops ids that aren't UUIDs and asks for repeated ones once. If none are left, the result is
  // an empty map and nothing is read.
  const ids = unique(eventIds.filter(isUuid));
  if (ids.length === 0) return createBackendSuccess(new Map());

  const read = await readCanonicalEventPulse(ids);
  if (!read.ok)
    return fail.withCode('SUPABASE_ERROR', read.reason, {
      userMessage: 'settings.organizerMode.pulseFailed',
    });
  // Events that the read didn't return have no entry, so callers must handle a missing score.
  return createBackendSuccess(new Map([...read.byEventId].map(([id, { pulseScore }]) => [id, pulseScore])));
}
