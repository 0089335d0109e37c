import { beginRead } from '@/core/backend/operation';
import { readWholeList } from '@/core/backend/wholeList';
import { nowIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';

import { fetchCuratedListsByCity } from './curatedLists';

/** Returns the first event of every list, then the second event of every list, and so on. */
export async function fetchCuratedListEventIdsByCity(cityKey: string): Promise<string[]> {
  const lists = await fetchCuratedListsByCity(cityKey);
  const read = beginRead({ feature: 'curated', action: 'fetchCuratedListEventIdsByCity' });
  if (!lists.ok || lists.data.length === 0 || !read.ok) return [];
  const listIds = lists.data.map(({ id }) => id);

  const { data } = await readWholeList((from, to) =>
    read.data.client
      .from('curated_list_items')
      .select('list_id, event_id, event:watch_events!inner()')
      .in('list_id', listIds)
      .eq('event.is_listed', true)
      .gte('event.effective_ends_at', nowIso())
      .order('list_id')
      .order('position')
      .order('event_id')
      .range(from, to),
  );
  const turns = listIds.flatMap((listId) =>
    (data ?? [])
      .filter(({ list_id }) => list_id === listId)
      .map(({ event_id }, turn) => ({ event_id, turn })),
  );
  return unique(turns.sort((a, b) => a.turn - b.turn).map(({ event_id }) => event_id));
}
