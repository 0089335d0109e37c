/*
 * Drops the remembered card of an event whose start time has changed, and announces the change for
 * the card's city.
 */
import { parseInstant } from '@/core/time/instants';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { announceEventChange } from '@/services/create/eventChange';

import { forgetEventCard, resolveEventDetailCard } from './pulseCardCache';

export function reloadListsOfMovedEvent(eventId: string, event: EventDetail | null): void {
  const card = resolveEventDetailCard(eventId);
  // Compares instants rather than text, so 18:00Z and 20:00+02:00 count as the same start.
  if (!card || !event || parseInstant(event.startsAt) === parseInstant(card.startsAt)) return;
  forgetEventCard(eventId);
  announceEventChange(eventId, card.cityKey ?? null);
}
