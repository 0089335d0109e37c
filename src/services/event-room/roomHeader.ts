import { getSupabaseSafe } from '@/core/backend/client';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readEventPosition } from '@/domain/event-detail/eventDetail';
import { resolveWatchEventImageUrl } from '@/domain/events/mapping/profileEventSummary';
import { resolveEventExternalLinks } from '@/domain/events/tickets/ticketLinks';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { isFestivalHubEvent } from '@/domain/festivals/festivalHub';

export type EventRoomHeaderDetails = {
  id: string;
  title: string;
  imageUrl: string | null;
  ticketUrl: string | null;
  cityKey: string | null;
  timeZone: string;
  isFestivalHub: boolean;
  /** Whether the viewer can see the event's location, which is needed to check in. */
  isPlaceKnown: boolean;
  timing: { startTime: string | null; endTime: string | null; status: string; isFestivalHub: boolean };
};

/** Returns null after an error, because a room also works without its header. */
export async function fetchEventRoomHeaderDetails(id: string): Promise<EventRoomHeaderDetails | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(id)) return null;

  const { data } = await client
    .from('watch_events')
    .select(
      'title, image_url, image_is_fallback, city_key, timezone, ticket_url, source_url, source_name, source_payload, event_category, vibe_tags, is_world_cup_event, is_festival_hub, discovery_entity_kind, starts_at, effective_ends_at, status, is_location_hidden, lat, lng, watch_places(image_url, hero_image_url, lat, lng), event_exact_locations(lat, lng)',
    )
    .eq('id', id)
    .maybeSingle();
  const title = trimToNull(data?.title);
  if (!data || !title) return null;

  const { ticketLink } = resolveEventExternalLinks({
    ticketUrl: data.ticket_url,
    sourceUrl: data.source_url,
  });
  const isFestivalHub = isFestivalHubEvent({
    id,
    title,
    eventCategory: data.event_category,
    isFestivalHub: data.is_festival_hub,
    discoveryEntityKind: data.discovery_entity_kind,
  });
  return {
    id,
    title,
    imageUrl: trimToNull(resolveWatchEventImageUrl(data)),
    cityKey: data.city_key,
    timeZone: resolveEventTimeZone({ timeZone: data.timezone, cityKey: data.city_key }),
    ticketUrl: ticketLink?.sourceUrl ?? null,
    isFestivalHub,
    isPlaceKnown: readEventPosition(data) !== undefined,
    timing: {
      startTime: data.starts_at,
      endTime: data.effective_ends_at,
      status: data.status,
      isFestivalHub,
    },
  };
}
