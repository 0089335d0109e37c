import { parseInstant } from '@/core/time/instants';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { announceEventChange } from '@/services/create/eventChange';

import { forgetEventCard, resolveEventDetailCard } from './pulseCardCache';

/** An event's page may find that it was moved since the list was read that led there, which is then read again. */
export function noticeMovedEvent(eventId: string, event: EventDetail | null): void {
  const card = resolveEventDetailCard(eventId);
  if (!card || !event || parseInstant(event.startsAt) === parseInstant(card.startsAt)) return;
  forgetEventCard(eventId);
  announceEventChange(eventId, card.cityKey ?? null);
}
