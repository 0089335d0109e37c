/*
 * Derives the invented pulse content from the World Cup seed events: first cards, then clips and
 * activities from the leading cards. Every item keeps the id of its event, which is how a tap can
 * find the event again. The lists are built once at load and handed out together or not at all.
 */
import { toIso } from '@/core/time/instants';
import { bundledEventUri } from '@/domain/imagery/catalog/seedImages';

import { SEEDED_AT, worldCupMapEvents } from './worldCupSeedEvents';

const HOST_NAME = 'World Cup Host';
/**
 * Uses the seed events' own base time, so clips and activities carry the same moment as the events
 * were counted from.
 */
const createdAt = toIso(SEEDED_AT);

/**
 * The position adds variety on top of the event's own status and badge: card 0 is both live and
 * trending, card 3 is at least trending and card 4 at least live.
 */
export const worldCupPulseEventCardsSeed = worldCupMapEvents
  .slice(0, 28)
  .map(({ venue, ...event }, index) => ({
    id: `wc_pulse_card_${event.id}`,
    eventId: event.id,
    title: event.title,
    venueName: venue.name,
    city: venue.location.city,
    neighborhood: venue.location.state,
    category: 'watch_party',
    imageUrl: bundledEventUri(event.id, event.image),
    isLive: event.status === 'live_now' || index % 4 === 0,
    isTrending: event.badge === 'featured' || index % 3 === 0,
    isHot: false,
    hereNowCount: 0,
    goingCount: 0,
    viewCount: 0,
    pulseScore: { value: 0, trend: 'flat' as const },
    verificationStatus: venue.verified ? ('venue_verified' as const) : ('community_verified' as const),
    activityText: event.description ?? `${event.title} · ${venue.name}`,
    hostName: HOST_NAME,
    sourceType: 'seeded_event' as const,
  }));

/**
 * Clips and activities share these ten cards, so their events also appear among the cards.
 */
const leadingCards = worldCupPulseEventCardsSeed.slice(0, 10);

/**
 * A clip is marked live even where its card isn't.
 */
export const worldCupPulseLiveClipsSeed = leadingCards.map(
  ({ eventId, title, imageUrl, venueName, city, neighborhood }) => ({
    id: `wc_clip_${eventId}`,
    title: `${title} · Live`,
    imageUrl,
    isLive: true,
    viewCount: 0,
    creatorName: HOST_NAME,
    sourceLabel: venueName,
    eventId,
    city,
    neighborhood,
    sourceType: 'clip' as const,
    visibility: 'public' as const,
    status: 'active' as const,
    createdAt,
  }),
);

/**
 * Each activity has its own actor id, made from the event id, though all show the same host name.
 */
export const worldCupPulseRsvpActivitiesSeed = leadingCards.map(
  ({ eventId, venueName, city, neighborhood }) => ({
    id: `wc_activity_${eventId}`,
    activityText: `${venueName} in ${city} is trending for World Cup`,
    eventId,
    actorUserId: `wc_host_${eventId}`,
    eventSource: 'mock' as const,
    actionType: 'going' as const,
    creatorName: HOST_NAME,
    city,
    neighborhood,
    createdAt,
  }),
);

/** Invented activity: ask for it only on behalf of a demo persona. */
export function getPulseModeOverlay({ worldCupEnabled }: { worldCupEnabled: boolean }) {
  // Switched off, it returns empty lists, so callers can loop without a null check. Switched on,
  // it returns the shared arrays themselves, so callers must not change them.
  return worldCupEnabled
    ? {
        cards: worldCupPulseEventCardsSeed,
        liveClips: worldCupPulseLiveClipsSeed,
        rsvpActivities: worldCupPulseRsvpActivitiesSeed,
      }
    : { cards: [], liveClips: [], rsvpActivities: [] };
}
