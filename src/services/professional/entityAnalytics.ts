/*
 * Reads analytics for a public entity, either as a whole or by event. Both exported functions hand
 * `readFigures` a database procedure and a mapper. It begins the member read, builds the arguments
 * and turns a database error or unusable data into a failure.
 */
import type { PostgrestError } from '@supabase/supabase-js';

import type { BackendClient } from '@/core/backend/client';
import type { Json } from '@/core/backend/database.generated';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import {
  type EntityAnalytics,
  type EntityEventAnalytics,
  mapEntityAnalytics,
  mapEntityEventAnalytics,
} from '@/domain/professional/entityAnalytics';

type Figures = { p_entity_id: string; p_since?: string };

/**
 * `call` picks the procedure and `map` parses the JSON it returns. A null from `map` counts as a
 * failure, but an empty array is truthy and so is a valid result.
 */
async function readFigures<T>(
  { entityId, days }: { entityId: string; days?: number },
  call: (
    client: BackendClient,
    figures: Figures,
  ) => PromiseLike<{ data: Json; error: PostgrestError | null }>,
  map: (data: Json) => T | null,
): Promise<BackendResult<T>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'readFigures' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  // `p_since` is sent only for a positive `days`, so undefined, 0 and -1 all leave it out. With
  // 30, it is the ISO time 30 times `DAY_MS` before now.
  const { data, error } = await call(client, {
    p_entity_id: entityId,
    ...(days && days > 0 && { p_since: toIso(currentTime() - days * DAY_MS) }),
  });
  const figures = error ? null : map(data);
  if (figures) return createBackendSuccess(figures);
  // `error` is null here if the call succeeded but its data couldn't be mapped. The optional
  // chaining then leads to the general message.
  return fail.fromDatabase(error, {
    userMessage: error?.message.toLowerCase().includes('not_authorized')
      ? 'professional.refusals.notManager'
      : 'professional.refusals.analyticsFailed',
  });
}

/** Only members who manage the entity have access. Without `days`, the figures cover its whole history. */
export function fetchEntityAnalytics(
  entityId: string,
  days?: number,
): Promise<BackendResult<EntityAnalytics>> {
  return readFigures(
    { entityId, days },
    (client, figures) => client.rpc('get_entity_analytics', figures),
    mapEntityAnalytics,
  );
}

export function fetchEntityEventAnalytics(
  entityId: string,
  days?: number,
): Promise<BackendResult<EntityEventAnalytics[]>> {
  return readFigures(
    { entityId, days },
    (client, figures) => client.rpc('get_entity_event_analytics', figures),
    mapEntityEventAnalytics,
  );
}
