/*
 * Provides the list operations on event cards that the selection rules share: dropping repeats,
 * removing events shown elsewhere, ordering by start and folding recurring slots. Cards are
 * matched by event id, except in folding, which goes by place and title.
 */
import { collapseWhitespace, trimToNull } from '@/core/text/trim';
import { parseInstant } from '@/core/time/instants';
import { groupBy, sortByDescending, uniqueBy } from '@/core/values/lists';
import { RECURRING_TIMESLOT_MIN_SLOTS } from '@/domain/home/recurringTimeslots';

import type { PulseCard } from '../cards/pulseCard';

export const eventIdsOf = (cards: readonly PulseCard[]) => new Set(cards.map(({ eventId }) => eventId));

export function dedupePulseCardsByEventId(cards: readonly PulseCard[]): PulseCard[] {
  return uniqueBy(cards, ({ eventId }) => eventId);
}

export function withoutEventsOf(
  cards: readonly PulseCard[],
  ...shown: (readonly PulseCard[])[]
): PulseCard[] {
  const shownIds = eventIdsOf(shown.flat());
  return cards.filter(({ eventId }) => !shownIds.has(eventId));
}

/**
 * The negative sign makes a descending sort put the earliest start first. A card without a
 * readable start gets -Infinity and goes last.
 */
export const earliness = (card: PulseCard) => -(parseInstant(card.startsAt) ?? Infinity);

export const sortByStart = (cards: readonly PulseCard[]) => sortByDescending(cards, earliness);

/**
 * Both ends are included. A card without a start is never in range, not even with an open end of
 * Infinity.
 */
export function startsBetween(card: PulseCard, fromMs: number, toMs: number): boolean {
  const start = parseInstant(card.startsAt);
  return start !== null && start >= fromMs && start <= toMs;
}

const normalize = (text: string) => collapseWhitespace(text).toLowerCase();

/**
 * The venue id is the preferred place. Otherwise city and venue name are joined, as in
 * "miami::blue room". Without a title or a place there is no key, and the card can't be folded.
 */
function recurringPulseTimeslotKey(card: PulseCard): string | null {
  const title = normalize(card.title);
  const place =
    trimToNull(card.venueId) ?? [card.city, card.venueName].map(normalize).filter(Boolean).join('::');
  return title && place ? `${place}::${title}` : null;
}

export function collapseRecurringPulseTimeslots(
  cards: readonly PulseCard[],
  countPool = cards,
  minSlots = RECURRING_TIMESLOT_MIN_SLOTS,
): PulseCard[] {
  const slots = groupBy(countPool, recurringPulseTimeslotKey);
  // A card below the minimum is its own key, so it stays separate even if another card has the
  // same title and place.
  return uniqueBy(cards, (card) => {
    const key = recurringPulseTimeslotKey(card);
    return key !== null && (slots.get(key)?.length ?? 0) >= minSlots ? key : card;
  });
}
