/*
 * Turns a stored event into a draft for the create screens. The event's instants become a date and
 * clock times in the venue's time zone, and the canvas mode decides whether the draft stays tied
 * to the backend event.
 */
import { createClientMutationId } from '@/core/backend/mutationId';
import { normalizeCreateEventCategory } from '@/domain/events/categories/eventCategories';
import { utcIsoToCreateDateAndTime } from '@/domain/events/time/createClock';

import type { CreateCanvasMode } from './canvasModes';
import type { CreateDraft } from './createDraft';
import { pickCreateExtras } from './createExtras';
import { resolveVenueTimeZone } from './location/venueTimeZone';
import type { ManagedEvent } from './managedEvent';
import { writtenEventTitle } from './untitledEvent';

/** If the event's start time is invalid, the host must choose a new start time. */
export function buildDraftFromEvent(event: ManagedEvent, canvasMode: CreateCanvasMode): CreateDraft {
  // This zone serves only to convert the two times. The draft carries the event's own `timeZone`
  // unchanged.
  const timeZone = resolveVenueTimeZone(event);
  const start = utcIsoToCreateDateAndTime(event.startTime, event.cityKey, timeZone);
  // Only the clock time of the end is kept. An event from 22:00 to 02:00 therefore has one date,
  // that of its start.
  const end = utcIsoToCreateDateAndTime(event.endTime, event.cityKey, timeZone);
  // The extras come first, so the fields below win over them. Each call makes a new
  // `clientPublishId`, so two drafts of one event count as different drafts. A duplicate has no
  // `backendEventId`, which keeps it apart from the original event. An event with a media type but
  // no cover source is taken as a user upload.
  return {
    ...pickCreateExtras(event),
    clientPublishId: createClientMutationId(),
    canvasMode,
    backendEventId: canvasMode === 'DUPLICATE' ? undefined : event.backendEventId,
    editingLocalEventId: event.id,
    category: normalizeCreateEventCategory(event.category),
    title: writtenEventTitle(event.title),
    description: event.description ?? '',
    vibeTags: event.vibeTags,
    venueName: event.venueName,
    neighborhood: event.neighborhood,
    city: event.city,
    cityKey: event.cityKey,
    timeZone: event.timeZone,
    watchPlaceId: event.watchPlaceId,
    date: start?.date ?? '',
    startTime: start?.time ?? '',
    endTime: end?.time ?? '',
    mediaUrl: event.imageUrl,
    mediaType: event.mediaType ?? 'image',
    coverSource: event.coverSource ?? (event.mediaType && 'user_upload'),
    visibility: event.visibility,
    matchId: event.matchId,
    worldCupCreateActionId: event.worldCupCreateActionId,
    worldCupTeamCode: event.worldCupTeamCode,
    explicitWorldCupContext: event.explicitWorldCupContext,
  };
}
