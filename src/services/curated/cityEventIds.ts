import { getSupabaseSafe } from '@/core/backend/client';
import { nowIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';

const MAX_LISTS = 5;

/** The events still to come in the city's newest lists, one of each list in turn. Empty on any failure. */
export async function fetchCuratedListEventIdsByCity(cityKey: string): Promise<string[]> {
  const client = getSupabaseSafe();
  const cityKeys = cityKeysForCuratedListDiscovery(cityKey);
  if (!client || cityKeys.length === 0) return [];

  const { data } = await client
    .from('curated_lists')
    .select('items:curated_list_items!inner(event_id, position, event:watch_events!inner(id))')
    .in('city_key', cityKeys)
    .not('published_at', 'is', null)
    .eq('items.event.is_public', true)
    .gte('items.event.effective_ends_at', nowIso())
    .order('published_at', { ascending: false })
    .limit(MAX_LISTS);

  const turns = (data ?? []).flatMap(({ items }) =>
    [...items].sort((a, b) => a.position - b.position).map(({ event_id }, turn) => ({ event_id, turn })),
  );
  return unique(turns.sort((a, b) => a.turn - b.turn).map(({ event_id }) => event_id));
}
