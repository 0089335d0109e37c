import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import {
  DISCOVERY_EVENTS_LIMIT_EVENTS_TAB,
  DISCOVERY_EVENTS_LIMIT_PULSE,
} from '@/domain/discovery/discoveryLimits';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { mapDiscoveryEventsToPulseCards } from '@/domain/pulse/cards/discoveryCard';
import { mapWatchEventWithPlaceToPulseCard } from '@/domain/pulse/cards/eventRowCard';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import { failedRead, failedTableRead, foundItems, type PulseReadResult } from '@/domain/pulse/readResult';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { attachWatchEventSocialCountsToRows } from '@/services/events/counts/rowSocialCounts';

import { type CityCardsOptions, fetchCityPulseEventCardsFromFoundation } from './cityCards';

type Cards = PulseReadResult<PulseCard>;

const TABLE = 'watch_events';

const selectEvents = (client: BackendClient) => client.from(TABLE).select('*, watch_places(*)');

async function readEventRowCards(limit: number): Promise<Cards> {
  const client = getSupabaseSafe();
  if (!client) return failedRead('supabase_not_configured');

  const { data, error } = await selectEvents(client)
    .eq('is_listed', true)
    .gte('effective_ends_at', nowIso())
    .order('effective_ends_at')
    .limit(limit);
  if (error) return failedTableRead(TABLE, error);

  const rows = await attachWatchEventSocialCountsToRows(data);
  return foundItems(
    rows.flatMap((row) => mapWatchEventWithPlaceToPulseCard(row) ?? []),
    TABLE,
    'no_public_discovery_rows',
  );
}

/** With a city key, the cards come through the same cache as the home feed, and `limit` is ignored. */
export async function fetchPulseEventCards(
  options: CityCardsOptions & { cityKey?: string | null; limit?: number } = {},
): Promise<Cards> {
  const cityKey = resolveBackendCityKey(options.cityKey) ?? trimToNull(options.cityKey);
  if (cityKey) return fetchCityPulseEventCardsFromFoundation(options, cityKey);

  const city = trimToNull(options.city);
  const limit = options.limit ?? (city ? DISCOVERY_EVENTS_LIMIT_EVENTS_TAB : DISCOVERY_EVENTS_LIMIT_PULSE);
  const { events, sourceStatus, debugReason } = await fetchPublicWatchEventsForDiscovery({ city, limit });
  if (sourceStatus === 'backend' && events.length > 0)
    return foundItems(mapDiscoveryEventsToPulseCards(events), TABLE);

  const hasFailed = isDiscoveryFetchError(sourceStatus, debugReason);
  if (city) {
    return hasFailed
      ? failedRead(debugReason ?? 'city_discovery_failed')
      : foundItems([], TABLE, debugReason ?? 'city_empty_no_geographic_fallback');
  }

  const direct = await readEventRowCards(limit);
  if (direct.sourceStatus === 'backend')
    return { ...direct, debugReason: 'discovery_empty_direct_watch_events' };
  return hasFailed && direct.sourceStatus === 'empty'
    ? failedRead(debugReason ?? 'pulse_discovery_failed')
    : direct;
}
