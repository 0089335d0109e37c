import type { LatLng } from '@/core/geo/distance';
import { firstNonBlank, trimToUndefined } from '@/core/text/trim';
import { isRecord } from '@/core/values/read';
import { isRefusedManagedEvent } from '@/domain/create/managedStatus';
import { type EventVisibility, pickCreateVisibilityFromRow } from '@/domain/events/access/eventVisibility';
import { resolveEventCardCategory } from '@/domain/events/card/cardSigns';
import { decodeCharacterReferences, joinLine } from '@/domain/events/labels/displayText';
import { formatEventDisplayTitle } from '@/domain/events/labels/eventTitles';
import { buildEventSourcePayload } from '@/domain/events/mapping/sourcePayload';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { type EventLifecycle, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { resolveRsvpClosesAtIso } from '@/domain/events/time/rsvpWindow';
import { firstWatchPlace, type WatchEventRow } from '@/domain/events/watchEventRow';
import { parsePulsePlaceCoordinates } from '@/domain/places/placeDistance';
import { mapWatchEventWithPlaceToPulseCard } from '@/domain/pulse/cards/eventRowCard';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import type { EventShareSurface } from '@/domain/share/eventShare';
import { sanitizePulseEventCardForReviewDisplay } from '@/domain/sports/reviewSafe/eventDisplay';

import type { PlanRequestStatus } from './plans/myPlans';

/** The viewer's relation to an event, according to the backend. */
export interface EventStanding {
  hereNowCount: number;
  hasCheckedIn: boolean;
  /** The viewer created the event or is a co-host. */
  isHosting: boolean;
  /** Undefined until the viewer's RSVP has loaded, and null if there is none. */
  rsvpIntent: RsvpIntent | null | undefined;
  hasDeclined: boolean;
  requestStatus: PlanRequestStatus | null;
}

export interface EventDetail extends PulseCard, EventStanding {
  timeZone: string;
  description?: string;
  audience: EventVisibility;
  rsvpClosesAt: string | null;
  /** False if the viewer may not see the event's address and position. */
  allowExactLocation: boolean;
  address?: string;
  /** The event isn't published, so nobody can take part. */
  isAwaitingReview: boolean;
  /** Staff refused the event, so it won't be published. */
  isRefused?: boolean;
  /** The event is published, but isn't in public lists until a change has been reviewed. Guests keep their place. */
  isChangeAwaitingReview: boolean;
  /** Guests' companions count, too. */
  isFull: boolean;
  parentFestivalEventId?: string;
}

const NO_ADDRESS = { address: undefined, coordinates: undefined, allowExactLocation: false };

/** Shown while the event is loading. */
export function previewEventDetail(card: PulseCard): EventDetail {
  const { title, venueName, activityText, sourcePayload, cityKey, visibility } = card;
  const timeZone = card.timeZone ?? trimToUndefined(sourcePayload?.timezone);
  return {
    ...card,
    title: formatEventDisplayTitle(title, { venueName, city: card.city }) || title,
    // Leave out a text that only repeats the title and venue, as on a card without a description.
    description:
      activityText === decodeCharacterReferences(joinLine(title, venueName))
        ? undefined
        : trimToUndefined(activityText),
    // The feed's card may have a broader category, such as sports for a fitness event.
    displayCategory: resolveEventCardCategory(
      sourcePayload?.event_category ?? card.displayCategory ?? card.category,
    ),
    timeZone: resolveEventTimeZone({ timeZone, cityKey }),
    audience: pickCreateVisibilityFromRow({ visibility }),
    rsvpClosesAt: resolveRsvpClosesAtIso(card),
    isAwaitingReview: false,
    isChangeAwaitingReview: false,
    isFull: card.backendStatus === 'full',
    hasCheckedIn: false,
    isHosting: false,
    rsvpIntent: undefined,
    hasDeclined: false,
    requestStatus: null,
    allowExactLocation: true,
    ...(sourcePayload?.is_location_hidden === true && NO_ADDRESS),
  };
}

/** The backend includes a hidden location only for viewers who may see it. */
const readExactPlace = (row: WatchEventRow) =>
  isRecord(row.event_exact_locations) ? row.event_exact_locations : null;

export function readEventPosition(row: WatchEventRow): LatLng | undefined {
  const exact = readExactPlace(row);
  if (exact) return parsePulsePlaceCoordinates(exact.lat, exact.lng);
  const place = firstWatchPlace(row);
  return row.is_location_hidden === true
    ? undefined
    : parsePulsePlaceCoordinates(place?.lat ?? row.lat, place?.lng ?? row.lng);
}

function readPlace(row: WatchEventRow, card: PulseCard) {
  const exact = readExactPlace(row);
  if (row.is_location_hidden === true && !exact) return NO_ADDRESS;

  const address = firstNonBlank(
    exact?.venue_address,
    row.venue_address,
    firstWatchPlace(row)?.address_display,
  );
  const venueName = firstNonBlank(exact?.venue_name) ?? card.venueName;
  // An address from a map provider can start with the place's name.
  const lead = `${venueName}, `;
  return {
    venueName,
    address: address?.startsWith(lead) ? address.slice(lead.length) : (address ?? undefined),
    coordinates: readEventPosition(row),
    allowExactLocation: true,
  };
}

export function mapEventDetail(row: WatchEventRow, standing: EventStanding): EventDetail | null {
  const card = mapWatchEventWithPlaceToPulseCard(row, { includeRestrictedVisibility: true });
  if (!card) return null;

  const sourcePayload = buildEventSourcePayload(row);
  const shown = sanitizePulseEventCardForReviewDisplay({
    ...card,
    sourcePayload,
    activityText: decodeCharacterReferences(card.activityText),
    neighborhood: trimToUndefined(row.neighborhood),
    hostUserId: trimToUndefined(row.created_by),
    isAllDay: isAllDayEvent({ sourcePayload }) || undefined,
  });
  return {
    ...previewEventDetail(shown),
    ...readPlace(row, card),
    ...standing,
    audience: pickCreateVisibilityFromRow(row),
    isAwaitingReview: row.is_released === false && row.awaits_change_review !== true,
    isRefused: isRefusedManagedEvent(row),
    isChangeAwaitingReview: row.awaits_change_review === true,
    isFull: row.is_full === true,
    parentFestivalEventId: trimToUndefined(row.parent_festival_event_id),
  };
}

export function resolveEventDetailLifecycle(event: EventDetail, now?: Date): EventLifecycle {
  const { startsAt, endsAt, backendStatus, isFestivalHub, deletedAt } = event;
  return resolveEventLifecycle(
    { startTime: startsAt, endTime: endsAt, status: backendStatus, isFestivalHub, deletedAt },
    now,
  );
}

/** Leaves out a hidden location, because the viewer must not share it with others. */
export function toEventShareSurface(event: EventDetail): EventShareSurface {
  const { eventId, title, slug, startsAt, timeZone, city, cityKey, imageUrl } = event;
  const venueName = event.sourcePayload?.is_location_hidden === true ? null : event.venueName;
  return { eventId, title, slug, startTime: startsAt, timeZone, venueName, city, cityKey, imageUrl };
}

export function isEventOwner(
  viewerId: string | null | undefined,
  ownerId: string | null | undefined,
): boolean {
  return Boolean(viewerId) && viewerId === ownerId;
}
