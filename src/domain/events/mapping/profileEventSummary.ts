import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';
import { selectEventImageFromBackendRow } from '@/domain/imagery/rowImage';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import type { ProfileEventSummary } from '@/domain/profile/profile';

import { pickCreateVisibilityFromRow } from '../access/eventVisibility';
import { formatAccessAwareLocationLine, inferResidentialLocation } from '../access/locationAccess';
import { parseOptionalString, pickString } from '../rowValues';
import { isAllDayEvent } from '../time/allDayEvent';
import { resolveEventTimeZone } from '../time/eventTimeZone';
import {
  firstWatchPlace,
  isFestivalRow,
  resolveWatchEventCityKey,
  type WatchEventRow,
} from '../watchEventRow';

type SummaryOptions = { statusLabel?: string; viewerIsOwner?: boolean; viewerIsAttendee?: boolean };

const SEPARATOR = ' · ';

/**
 * For an `EventCover`. If the picture's file isn't public, returns its placeholder address, from which `EventCover`
 * loads the picture.
 */
export function resolveWatchEventImageUrl(row: WatchEventRow): string {
  const cover = parseOptionalString(row.image_url);
  if (cover && isCreatorMediaPlaceholderUrl(cover)) return cover;
  return selectEventImageFromBackendRow(row, firstWatchPlace(row)).url ?? '';
}

function describePlace(row: WatchEventRow, { viewerIsOwner, viewerIsAttendee }: SummaryOptions) {
  const place = firstWatchPlace(row);
  const venueName = pickString(row.venue_name, place?.name);
  const venueAddress = pickString(place?.address_display, row.venue_address);
  const city = pickString(row.city_name, place?.city_name) ?? '';
  const watchPlaceId = pickString(row.watch_place_id, place?.id);

  const line = formatAccessAwareLocationLine(
    { row },
    { isAuthenticated: true, isHost: viewerIsOwner, isApprovedAttendee: viewerIsOwner || viewerIsAttendee },
    {
      venueName: venueName?.toLowerCase() === 'venue' ? undefined : venueName,
      addressLine: venueAddress,
      neighborhood: pickString(row.neighborhood, place?.neighborhood, place?.area_name),
      city,
      isResidential:
        inferResidentialLocation({ watchPlaceId, venueName, venueAddress }) ||
        pickCreateVisibilityFromRow(row) === 'private',
    },
  );

  const [venue, ...rest] = line.split(SEPARATOR);
  return { venue: venue || city || 'Event', city: rest.length > 0 ? rest.join(SEPARATOR) : city };
}

export function mapWatchEventRowToProfileSummary(
  row: WatchEventRow,
  options: SummaryOptions = {},
): ProfileEventSummary | null {
  const id = parseOptionalString(row.id);
  if (!id) return null;

  const startMs = parseInstant(row.starts_at);
  return {
    id,
    title: parseOptionalString(row.title) ?? 'Event',
    imageUrl: resolveWatchEventImageUrl(row),
    ...describePlace(row, options),
    date: parseOptionalString(row.starts_at) ?? '',
    timeZone: resolveEventTimeZone({
      timeZone: parseOptionalString(row.timezone),
      cityKey: resolveWatchEventCityKey(row),
    }),
    isAllDay: isAllDayEvent({ sourcePayload: row.source_payload }),
    endsAt: pickString(row.effective_ends_at, row.ends_at),
    isFestivalHub: isFestivalRow(row),
    status: parseOptionalString(row.status),
    dateLabel:
      startMs === null ? '' : getDateTimeFormat('en-US', { month: 'short', day: 'numeric' }).format(startMs),
    eventRoute: `/event/${id}`,
    statusLabel: options.statusLabel,
    category: parseOptionalString(row.event_category),
  };
}
