import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

let backendCards: readonly PulseCard[] = [];

/** The cards that the pulse feed last loaded. */
export function getBackendPulseEventCardsCache(): readonly PulseCard[] {
  return backendCards;
}

export function setBackendPulseEventCardsCache(cards: readonly PulseCard[]): void {
  backendCards = cards;
}

/** From memory and at once, so that a screen can start on an event's picture before it has read the event. */
export function resolveEventDetailCard(eventId: string): PulseCard | undefined {
  return backendCards.find((card) => card.eventId === eventId || card.backendEventId === eventId);
}
