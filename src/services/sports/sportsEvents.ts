import { getSupabaseSafe } from '@/core/backend/client';
import { type DiscoveryFetchResult, isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { isMajorEventRelevantEvent } from '@/domain/sports/majorEvents/majorEventFeed';
import { SUPER_BOWL_LX_MAJOR_EVENT } from '@/domain/sports/majorEvents/tournaments';
import type { WorldCupMatch } from '@/domain/worldCup/tournament/matches';
import { findEventsForWorldCupMatch } from '@/domain/worldCup/tournament/teamScenes';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchPublicWatchEventsByIdsForDiscovery } from '@/services/discovery/events/eventsByIds';

const MAX_CITY_EVENTS = 250;

/** An outage must not look like an empty list. */
export function eventsOrReject(result: DiscoveryFetchResult, failure: string): DiscoveryEvent[] {
  if (result.events.length === 0 && isDiscoveryFetchError(result.sourceStatus, result.debugReason))
    throw new Error(failure);
  return result.events;
}

export async function fetchSuperBowlEvents(): Promise<DiscoveryEvent[]> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('super_bowl_events_unavailable');
  const { data: eventIds } = await client.rpc('get_super_bowl_event_ids').throwOnError();
  if (eventIds.length === 0) return [];

  const result = await fetchPublicWatchEventsByIdsForDiscovery({ eventIds });
  const events = eventsOrReject(result, 'super_bowl_events_unavailable');
  return filterMainFeedEvents(events).filter((event) =>
    isMajorEventRelevantEvent(SUPER_BOWL_LX_MAJOR_EVENT, event),
  );
}

export async function fetchWorldCupMatchEvents(
  match: WorldCupMatch,
  cityKey: string,
): Promise<DiscoveryEvent[]> {
  const result = await fetchPublicWatchEventsForDiscovery({
    surface: 'world_cup_mode',
    cityKey,
    limit: MAX_CITY_EVENTS,
  });
  return findEventsForWorldCupMatch(match, eventsOrReject(result, 'match_events_unavailable'));
}
