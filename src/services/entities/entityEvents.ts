import type { BackendClient } from '@/core/backend/client';
import { nowIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { LIST_EVENT_IMAGE_SELECT } from '@/domain/curated/listEventPreview';
import { mapEntityEventRow, type EntityEventPreview } from '@/domain/entities/entityEventPreview';

import { readOrReject } from './readOrEmpty';

type Page = { limit?: number; offset?: number };

export const ENTITY_EVENTS_DEFAULT_LIMIT = 25;
const ENTITY_EVENT_SELECT =
  `${LIST_EVENT_IMAGE_SELECT}, city_name, city_key, effective_ends_at, updated_at, checkin_count` as const;

async function enrichEventsWithArtists(
  client: BackendClient,
  events: EntityEventPreview[],
): Promise<EntityEventPreview[]> {
  if (events.length === 0) return events;

  const { data } = await client
    .from('event_entities')
    .select('event_id, artist:public_entities!inner(name)')
    .in(
      'event_id',
      events.map((event) => event.id),
    )
    .eq('role', 'artist')
    .eq('artist.status', 'active')
    .order('billing_order', { nullsFirst: false });

  return events.map((event) => {
    const credits = data?.filter((credit) => credit.event_id === event.id) ?? [];
    return { ...event, artistNames: unique(credits.map(({ artist }) => artist.name)) };
  });
}

function fetchEntityEvents(
  entityId: string,
  when: 'upcoming' | 'past',
  { limit = ENTITY_EVENTS_DEFAULT_LIMIT, offset = 0 }: Page,
): Promise<EntityEventPreview[]> {
  return readOrReject([], async (client) => {
    const { data } = await client
      .rpc('get_entity_events', { p_entity_id: entityId })
      .filter('effective_ends_at', when === 'upcoming' ? 'gte' : 'lt', nowIso())
      .select(ENTITY_EVENT_SELECT)
      .order('starts_at', { ascending: when === 'upcoming' })
      // Sort by id too, so that events with the same start time keep their order across pages.
      .order('id')
      .range(offset, offset + limit - 1)
      .throwOnError();
    return enrichEventsWithArtists(
      client,
      data.flatMap((row) => mapEntityEventRow(row) ?? []),
    );
  });
}

export function fetchUpcomingEventsForEntity(
  entityId: string,
  page: Page = {},
): Promise<EntityEventPreview[]> {
  return fetchEntityEvents(entityId, 'upcoming', page);
}

export function fetchPastEventsForEntity(entityId: string, page: Page = {}): Promise<EntityEventPreview[]> {
  return fetchEntityEvents(entityId, 'past', page);
}
