import { getSupabaseSafe, isSupabaseConfigured, type BackendClient } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { isUuid } from '@/core/text/uuid';
import { chunk } from '@/core/values/lists';
import { mapWatchEventRowToProfileSummary } from '@/domain/events/mapping/profileEventSummary';
import type { ProfileEventSummary } from '@/domain/profile/profile';

const SAVED_EVENT_SELECT =
  'id, title, starts_at, city_name, venue_name, image_url, source_payload, source_name, event_category, vibe_tags, is_world_cup_event, watch_places(name, city_name, image_url, hero_image_url)';
// The ids travel in the request's address, whose length is limited.
const IDS_PER_REQUEST = 200;

const { withCode } = createFailures({ feature: 'profile', action: 'fetchSavedEvents' });
const fail: typeof withCode = (code, message, options) =>
  withCode(code, message, { sourceStatus: 'fallback', ...options });

async function readSavedEvents(
  client: BackendClient,
  userId: string,
): Promise<BackendResult<ProfileEventSummary[]>> {
  const saves = await readWholeList((from, to) =>
    client
      .from('event_saves')
      .select('event_id, created_at')
      .eq('user_id', userId)
      .order('created_at', { ascending: false })
      .order('event_id')
      .range(from, to),
  );
  if (saves.error) return fail('SUPABASE_ERROR', saves.error.message, { cause: saves.error });
  if (!Array.isArray(saves.data) || !saves.data.every((save) => isUuid(save.event_id))) {
    return fail('SUPABASE_ERROR', 'event_save_hydrate_incomplete');
  }

  const ids = saves.data.map((save) => save.event_id);
  const pages = await Promise.all(
    chunk(ids, IDS_PER_REQUEST).map((page) =>
      client.from('watch_events').select(SAVED_EVENT_SELECT).in('id', page),
    ),
  );

  const summaries = new Map<string, ProfileEventSummary | null>();
  for (const { data, error } of pages) {
    if (error) return fail('SUPABASE_ERROR', error.message, { cause: error });
    if (!Array.isArray(data)) return fail('SUPABASE_ERROR', 'event_save_details_incomplete');
    for (const row of data)
      summaries.set(row.id, mapWatchEventRowToProfileSummary(row, { statusLabel: 'Saved' }));
  }
  return createBackendSuccess(ids.flatMap((id) => summaries.get(id) ?? []));
}

/** Newest save first, without events that the member can no longer read. */
export async function fetchSavedEventsForUser(userId: string): Promise<BackendResult<ProfileEventSummary[]>> {
  if (!isSupabaseConfigured()) return fail('ENV_MISSING', 'event_save_hydrate_unavailable');
  const client = getSupabaseSafe();
  if (!client) return fail('ENV_MISSING', 'supabase_client_missing');

  return readSavedEvents(client, userId).catch((cause: unknown) =>
    fail('NETWORK_ERROR', 'fetch_saved_events_failed', { cause }),
  );
}
