import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

let backendCards: readonly PulseCard[] = [];
let openedCard: PulseCard | undefined;

export function setBackendPulseEventCardsCache(cards: readonly PulseCard[]): void {
  backendCards = cards;
}

/** Keeps the card that the member opened, so that the event's page can use it before the event has loaded. */
export function setOpenedEventCard(card: PulseCard): void {
  openedCard = card;
}

export function clearPulseCardCache(): void {
  backendCards = [];
  openedCard = undefined;
}

const isOf = (eventId: string) => (card: PulseCard | undefined) =>
  card?.eventId === eventId || card?.backendEventId === eventId;

export function forgetEventCard(eventId: string): void {
  if (isOf(eventId)(openedCard)) openedCard = undefined;
  backendCards = backendCards.filter((card) => !isOf(eventId)(card));
}

/** Returns the cached card at once, so that a screen can show an event's picture before the event has loaded. */
export function resolveEventDetailCard(eventId: string): PulseCard | undefined {
  return [openedCard, ...backendCards].find(isOf(eventId));
}
