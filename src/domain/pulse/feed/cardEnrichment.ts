/*
 * Puts together the cards of the feed and adds what other sources know about them.
 * `composePulseFeed` joins the backend's cards with the member's own events. The other exported
 * functions each take a list of cards and return a new one of the same length and order, with the
 * live state, the rank or the curated mark updated. Cards are copied and never changed in place,
 * so callers can keep using the old list.
 */
import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { resolveManagedStatusNow } from '@/domain/create/managedStatus';
import { formatEventSocialSignalReason } from '@/domain/event-detail/socialSignalReason';
import { type EventSocialSignal, eventSocialSignalsByEventId } from '@/domain/ranking/signals/socialSignals';

import { isPublicPulseRenderable } from '../cards/cardLiveState';
import { mapManagedEventToPulseCard } from '../cards/managedEventCard';
import { isEventEligibleForPulse } from '../cards/managedEventState';
import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import { dedupePulseCardsByEventId } from '../selection/cardLists';
import { isPulseGoLiveBroadcast } from '../selection/goLive';
import {
  hasProvenSession,
  isPulseNowEvidence,
  pulseCardHasLiveSessionFields,
} from '../selection/nowEvidence';

type Cards = readonly PulseCard[];

const PULSE_EXTERNAL_SOCIAL_SCORE_WEIGHT = 22;

const OPEN_STATUSES = ['live', 'starting_soon', 'scheduled'];

/** The list from the backend might not include a new event yet. */
function listOwnCards(events: readonly ManagedEvent[], anchor: NearbyAnchor): PulseCard[] {
  return events.flatMap((managed) => {
    const { backendEventId } = managed;
    // Without a backend id, the event couldn't be matched with the backend's card, and it might
    // appear twice.
    if (!backendEventId || !matchesPulseNearbyCity(managed, anchor)) return [];
    // The backend id replaces the local one, so that both copies have the same event id. The
    // status is worked out again for the present moment, because a stored `scheduled` may belong
    // to an event that is over.
    const event = { ...managed, id: backendEventId, status: resolveManagedStatusNow(managed) };
    return OPEN_STATUSES.includes(event.status) && isEventEligibleForPulse(event)
      ? [mapManagedEventToPulseCard(event)]
      : [];
  });
}

/** The backend's card replaces the host's own copy, because it has the counts. */
export function composePulseFeed({
  backendCards,
  managedEvents = [],
  anchor = {},
}: {
  backendCards: Cards;
  managedEvents?: readonly ManagedEvent[];
  anchor?: NearbyAnchor;
}): PulseCard[] {
  const ownCards = listOwnCards(managedEvents, anchor);
  // Only the backend's cards go through the public filter here. The member's own were already
  // checked in `listOwnCards`.
  return dedupePulseCardsByEventId([...backendCards.filter(isPublicPulseRenderable), ...ownCards]);
}

/**
 * Can clear the live flag but never sets it. A card with session fields keeps the flag only while
 * its session is proven at `nowMs`.
 */
function withoutUnprovenLiveFlag(card: PulseCard, nowMs: number): PulseCard {
  const isUnproven = pulseCardHasLiveSessionFields(card)
    ? !hasProvenSession(card, nowMs)
    : card.hereNowCount > 0;
  return card.isLive && isUnproven ? { ...card, isLive: false } : card;
}

export function enrichPulseCardsWithLiveSessions(
  cards: Cards,
  sessionTiles: readonly PulseLiveClip[],
  nowMs = currentTime(),
): PulseCard[] {
  const broadcasts = sessionTiles.filter((tile) => isPulseGoLiveBroadcast(tile, nowMs));
  const indexBy = (field: 'eventId' | 'venueId') =>
    new Map<string | undefined, PulseLiveClip>(
      broadcasts.flatMap((tile) => {
        // Blank ids are left out, so a card without a venue finds no broadcast. If two broadcasts
        // share an id, the later one in the list is used.
        const id = trimToNull(tile[field]);
        return id ? [[id, tile] as const] : [];
      }),
    );
  const byEvent = indexBy('eventId');
  const byVenue = indexBy('venueId');

  return cards.map((card) => {
    // A broadcast from the event itself wins. One that only shares the venue counts if the card
    // has evidence of happening now, since otherwise a later event at that venue would look live
    // too.
    const atVenue = byVenue.get(card.venueId);
    const session =
      byEvent.get(card.eventId) ?? (atVenue && isPulseNowEvidence(card, { nowMs }) ? atVenue : null);
    if (!session) return withoutUnprovenLiveFlag(card, nowMs);
    // The clip count is the larger of the two, not their sum: 3 on the card and 5 on the session
    // give 5.
    return {
      ...card,
      isLive: true,
      liveStatus: 'live',
      liveSessionId: session.id,
      lastHeartbeatAt: session.lastHeartbeatAt,
      liveSessionStartedAt: session.createdAt,
      clipCount: Math.max(card.clipCount ?? 0, session.clipCount ?? 0),
    };
  });
}

/** Raises the rank of events with many recent saves, RSVPs and check-ins. */
export function applyExternalSocialSignalsToPulseCards(
  cards: Cards,
  signals: readonly EventSocialSignal[],
): PulseCard[] {
  const signalsById = eventSocialSignalsByEventId(signals);
  return cards.map((card) => {
    // The signals are keyed by the backend's id. A card without that id falls back to its event id
    // without the prefix, so `disc_42` looks up `42`.
    const signal = signalsById.get(card.backendEventId ?? card.eventId.replace(/^disc_/, ''));
    if (!signal) return card;
    // The boost is added to an earlier one: a score of 0.5 adds 11. The signal's text is used only
    // on a card with no score and nobody going, and the card's own text stays if the signal gives
    // none.
    const isQuiet = card.pulseScore.value === 0 && card.goingCount === 0;
    return {
      ...card,
      rankBoost: (card.rankBoost ?? 0) + Math.round(signal.signalScore * PULSE_EXTERNAL_SOCIAL_SCORE_WEIGHT),
      activityText: (isQuiet ? formatEventSocialSignalReason(signal) : null) ?? card.activityText,
    };
  });
}

export function markPulseCardsOnCuratedLists(cards: Cards, eventIds: Iterable<string>): PulseCard[] {
  // Read into a set once, because an iterable may not allow a second pass. Cards that need no mark
  // stay the same objects.
  const listed = new Set(eventIds);
  return cards.map((card) =>
    listed.has(card.eventId) && !card.onCuratedList ? { ...card, onCuratedList: true } : card,
  );
}
