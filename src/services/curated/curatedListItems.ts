import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { nowIso } from '@/core/time/instants';
import type { CuratedListEventItem, CuratedListVenueItem } from '@/domain/curated/curatedList';
import { LIST_EVENT_IMAGE_SELECT, resolveListEventPreviewImageUrl } from '@/domain/curated/listEventPreview';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';

const EVENT_SELECT =
  `${LIST_EVENT_IMAGE_SELECT}, timezone, city_key, admin1_key, borough_key, neighborhood_key, watch_place_id, location_source, location_confidence, updated_at` as const;

export async function fetchCuratedListItems(listId: string): Promise<BackendResult<CuratedListEventItem[]>> {
  const read = beginRead({ feature: 'curated', action: 'fetchCuratedListItems' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  const { data, error } = await readWholeList((from, to) =>
    client
      .from('curated_list_items')
      .select(`position, curator_note, source_url, event_id, event:watch_events!inner(${EVENT_SELECT})`)
      .eq('list_id', listId)
      .eq('event.is_listed', true)
      .gte('event.effective_ends_at', nowIso())
      .order('position')
      .order('event_id')
      .range(from, to),
  );
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data.flatMap(({ event, ...item }): CuratedListEventItem[] =>
      event.starts_at
        ? [
            {
              eventId: item.event_id,
              position: item.position,
              curatorNote: item.curator_note,
              sourceUrl: item.source_url,
              title: event.title,
              startTime: event.starts_at,
              timeZone: resolveEventTimeZone({ timeZone: event.timezone, cityKey: event.city_key }),
              isAllDay: isAllDayEvent({ sourcePayload: event.source_payload }),
              venueName: event.venue_name,
              imageUrl: resolveListEventPreviewImageUrl(event),
              boroughKey: event.borough_key,
              cityKey: event.city_key,
              neighborhoodKey: event.neighborhood_key,
              regionCode: event.admin1_key,
              watchPlaceId: event.watch_place_id,
              locationSource: event.location_source,
              locationConfidence: event.location_confidence,
              updatedAt: event.updated_at,
            },
          ]
        : [],
    ),
  );
}

export async function fetchCuratedListVenueItems(
  listId: string,
): Promise<BackendResult<CuratedListVenueItem[]>> {
  const read = beginRead({ feature: 'curated', action: 'fetchCuratedListVenueItems' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  const { data, error } = await client
    .from('curated_list_venue_items')
    .select(
      'position, curatorNote:curator_note, sourceUrl:source_url, watchPlaceId:watch_place_id, place:watch_places!inner(name, city_name, address_display, image_url, hero_image_url)',
    )
    .eq('list_id', listId)
    .eq('place.is_listed', true)
    .order('position')
    .order('watch_place_id');
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data.map(({ place, ...item }) => ({
      ...item,
      name: place.name,
      cityName: place.city_name,
      addressDisplay: place.address_display,
      imageUrl: place.hero_image_url ?? place.image_url,
    })),
  );
}
