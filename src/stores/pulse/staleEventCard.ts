import { parseInstant } from '@/core/time/instants';
import {
  type EventDetail,
  previewEventDetail,
  resolveEventDetailLifecycle,
} from '@/domain/event-detail/eventDetail';
import { isEventAttendanceOpen } from '@/domain/events/time/eventLifecycle';
import { announceEventChange } from '@/services/create/eventChange';

import { forgetEventCard, resolveEventDetailCard } from './pulseCardCache';

const isOpen = (event: EventDetail) => isEventAttendanceOpen(resolveEventDetailLifecycle(event));

/**
 * An event's page may find that it was called off, moved or closed since the list was read that led there. The lists are
 * read again then, or they would go on offering it.
 */
export function correctEventCard(eventId: string, event: EventDetail | null): void {
  const card = resolveEventDetailCard(eventId);
  if (!card) return;
  const known = previewEventDetail(card);
  const holds =
    event !== null &&
    isOpen(event) === isOpen(known) &&
    parseInstant(event.startsAt) === parseInstant(known.startsAt);
  if (holds) return;
  forgetEventCard(eventId);
  announceEventChange(eventId, card.cityKey ?? null);
}
