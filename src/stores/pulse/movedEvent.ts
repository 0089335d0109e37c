import { parseInstant } from '@/core/time/instants';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { announceEventChange } from '@/services/create/eventChange';

import { forgetEventCard, resolveEventDetailCard } from './pulseCardCache';

/**
 * Call when an event's page has loaded. If the start time differs from the event's card, the list with the card is
 * outdated and is reloaded.
 */
export function reloadListsOfMovedEvent(eventId: string, event: EventDetail | null): void {
  const card = resolveEventDetailCard(eventId);
  if (!card || !event || parseInstant(event.startsAt) === parseInstant(card.startsAt)) return;
  forgetEventCard(eventId);
  announceEventChange(eventId, card.cityKey ?? null);
}
