/*
 * Remembers event cards for the whole app in two module variables: the latest list from the
 * backend and the one card last opened. Lookups and removals treat both alike.
 */
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

let backendCards: readonly PulseCard[] = [];
let openedCard: PulseCard | undefined;

export function setBackendPulseEventCardsCache(cards: readonly PulseCard[]): void {
  backendCards = cards;
}

/** The event's page shows this card until the event has loaded. */
export function setOpenedEventCard(card: PulseCard): void {
  openedCard = card;
}

export function clearPulseCardCache(): void {
  backendCards = [];
  openedCard = undefined;
}

/**
 * A card can be known by either of its two ids, so both are compared.
 */
const isOf = (eventId: string) => (card: PulseCard | undefined) =>
  card?.eventId === eventId || card?.backendEventId === eventId;

export function forgetEventCard(eventId: string): void {
  if (isOf(eventId)(openedCard)) openedCard = undefined;
  backendCards = backendCards.filter((card) => !isOf(eventId)(card));
}

export function resolveEventDetailCard(eventId: string): PulseCard | undefined {
  // The opened card comes first and wins over a listed card for the same event.
  return [openedCard, ...backendCards].find(isOf(eventId));
}
