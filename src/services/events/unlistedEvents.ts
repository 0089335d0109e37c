import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique } from '@/core/values/lists';

const IDS_PER_CALL = 1000;

export async function findUnlistedEvents(eventIds: readonly string[]): Promise<string[] | null> {
  const client = getSupabaseSafe();
  if (!client) return null;
  try {
    const pages = chunk(unique(eventIds.filter(isUuid)), IDS_PER_CALL).map(
      async (ids) => (await client.rpc('find_unlisted_events', { p_event_ids: ids }).throwOnError()).data,
    );
    return (await Promise.all(pages)).flat();
  } catch {
    return null;
  }
}
