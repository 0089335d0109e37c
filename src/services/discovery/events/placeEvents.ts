import { getSupabaseSafe } from '@/core/backend/client';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { applyMainFeedTemporalQuery, selectListedEventCards } from './eventCardQueries';
import { runEventRowStages } from './rowStages';

const LIMIT = 50;

export async function fetchEventsAtPlace(placeId: string): Promise<DiscoveryEvent[]> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('place_events_unavailable');

  const upcoming = applyMainFeedTemporalQuery(selectListedEventCards(client), 'around_me');
  const { data, error } = await upcoming.eq('watch_place_id', placeId).limit(LIMIT);
  if (error) throw error;
  return (await runEventRowStages(data, { limit: LIMIT })).events;
}
