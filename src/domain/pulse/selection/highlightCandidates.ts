/*
 * Scores and filters event cards for live highlights and turns the chosen ones into clips. The
 * builder keeps cards that have an image and pass the live surface check, ranks them once, then
 * draws from that ranking in up to three passes, each used only if the list is still too short.
 * The two live-now filters start from the same surface check but differ in the evidence they
 * accept. The small card predicates are shared with other selection rules.
 */
import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { DAY_MS, HOUR_MS, WEEK_MS } from '@/core/time/durations';
import { sortByDescending } from '@/core/values/lists';

import {
  isLiveNowPulseCard,
  isPulseLiveSurfaceCandidate,
  pulseCardToLiveStatusInput,
} from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import { resolvePulseClipSourceLabel } from '../clips/contentLabels';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { isProvenLiveNow } from '../liveStatus';
import { isEventStartingSoon } from '../pulseScore';
import { startsBetween, withoutEventsOf } from './cardLists';

export const hasCrowd = (card: PulseCard) => card.hereNowCount > 0 || card.goingCount > 0;
export const isEditorialPick = (card: PulseCard) =>
  Boolean(card.localPick ?? card.curatorPick ?? card.onCuratedList);
export const isVerifiedAtSource = ({ verificationStatus }: PulseCard) =>
  verificationStatus === 'venue_verified' || verificationStatus === 'creator_verified';

const hasImage = (card: PulseCard) => trimToNull(card.imageUrl) !== null;
/** Also accepts an event that began within the last hour. */
const startsWithin = (card: PulseCard, aheadMs: number, nowMs: number) =>
  startsBetween(card, nowMs - HOUR_MS, nowMs + aheadMs);

function isPartnerOrFeaturedHighlight(card: PulseCard): boolean {
  return (
    isVerifiedAtSource(card) ||
    card.sourceType === 'promoted_event' ||
    card.sourceType === 'venue_event' ||
    isEditorialPick(card) ||
    trimToNull(card.sourceName) !== null ||
    card.isTrending ||
    card.isHot
  );
}

/**
 * The windows do not add up: a start in 5 hours gives 40, one in 3 days gives 16, and one in 10
 * days gives nothing.
 */
function scoreStart(card: PulseCard, nowMs: number): number {
  if (startsWithin(card, DAY_MS, nowMs)) return 40;
  return startsWithin(card, WEEK_MS, nowMs) ? 16 : 0;
}

/**
 * A card with several pick flags earns only the highest value, not their sum.
 */
function scorePick(card: PulseCard): number {
  if (card.curatorPick) return 10;
  if (card.onCuratedList) return 8;
  return card.localPick ? 6 : 0;
}

/**
 * A hot, venue-verified card with 3 here and 5 going that starts in 5 hours, neither live nor
 * trending nor picked, gets 24 + 22 + 34 + 40 = 120 on top of its pulse score. Being hot also
 * makes a card count as featured, so it earns the 22 trust points by itself.
 */
export function scoreLiveHighlightCandidate(card: PulseCard, nowMs = currentTime()): number {
  const heat = (card.isLive ? 35 : 0) + (card.isHot ? 24 : 0) + (card.isTrending ? 18 : 0);
  const crowd = 4 * card.hereNowCount + 2 * card.goingCount;
  const trust =
    (isPartnerOrFeaturedHighlight(card) ? 22 : 0) + (card.verificationStatus === 'venue_verified' ? 12 : 0);
  return card.pulseScore.value + heat + crowd + trust + scoreStart(card, nowMs) + scorePick(card);
}

/**
 * The image is required here too, because callers outside the clip builder use this check on cards
 * that were not filtered for one.
 */
export function isLiveHighlightFallbackCandidate(card: PulseCard, nowMs = currentTime()): boolean {
  return (
    hasImage(card) &&
    (card.pulseScore.value > 0 || isPartnerOrFeaturedHighlight(card) || startsWithin(card, WEEK_MS, nowMs))
  );
}

/**
 * Any attendance is enough by itself. An empty event must pass the live-now check and also have a
 * heat flag or a start within two weeks.
 */
function isPrimaryHighlight(card: PulseCard, nowMs: number): boolean {
  if (hasCrowd(card)) return true;
  return (
    isLiveNowPulseCard(card, nowMs) &&
    (card.isLive || card.isHot || card.isTrending || startsWithin(card, 2 * WEEK_MS, nowMs))
  );
}

export function mapPulseCardToClip(card: PulseCard): PulseLiveClip {
  const { eventId, title, imageUrl, isLive, viewCount, venueId, city, neighborhood } = card;
  // The same state goes into the clip and into the label resolver, so the label is chosen from the
  // flags the clip carries.
  const state = { isLive, derivedFromEvent: true, hasCrowd: hasCrowd(card) };
  // For a card with a start time, createdAt holds that start, so age checks on the clip measure
  // from the start of the event.
  return {
    id: `clip_${eventId}`,
    ...state,
    title,
    imageUrl,
    viewCount,
    creatorId: card.hostUserId,
    creatorName: card.creatorName ?? card.hostName ?? card.venueName,
    sourceLabel: resolvePulseClipSourceLabel({ ...state, sourceLabel: 'Near you' }),
    eventId,
    venueId,
    city,
    neighborhood,
    createdAt: card.startsAt ?? eventId,
  };
}

/** If there are too few busy or live events, adds promising ones, and then any other candidate. */
export function buildLiveHighlightClipsFromPulseCards(
  cards: readonly PulseCard[],
  { minClips = 3, maxClips = 12, nowMs = currentTime() } = {},
): PulseLiveClip[] {
  const ranked = sortByDescending(
    cards.filter((card) => hasImage(card) && isPulseLiveSurfaceCandidate(card, nowMs)),
    (card) => scoreLiveHighlightCandidate(card, nowMs),
  );
  // A list that already has minClips comes back unchanged, even if it is longer than size.
  // Otherwise events not yet chosen are appended and the result is cut to size.
  const fill = (chosen: PulseCard[], candidates: PulseCard[], size: number) =>
    chosen.length >= minClips ? chosen : [...chosen, ...withoutEventsOf(candidates, chosen)].slice(0, size);

  const primary = ranked.filter((card) => isPrimaryHighlight(card, nowMs));
  const promising = ranked.filter((card) => isLiveHighlightFallbackCandidate(card, nowMs));
  // With the defaults, 1 primary card and 5 other promising ones give 6 clips, and the last pass
  // does nothing. With 1 and 1, the last pass adds a single card to reach 3. Primary cards stay
  // ahead of promising ones that score higher. The final cut is still needed, as the primary list
  // alone can exceed maxClips.
  return fill(fill(primary, promising, maxClips), ranked, minClips)
    .slice(0, maxClips)
    .map(mapPulseCardToClip);
}

/**
 * A card counts the people present, or 1 if nobody is there but it is live or has people going: 4
 * here adds 4, while 10 going with none here adds 1.
 */
export function computePulseLiveNearbyCount(cards: readonly PulseCard[]): number {
  return cards.reduce(
    (sum, card) => sum + Math.max(card.hereNowCount, Number(card.isLive || card.goingCount > 0)),
    0,
  );
}

export function matchesPulseLiveNowFilter(card: PulseCard, nowMs = currentTime()): boolean {
  if (!isPulseLiveSurfaceCandidate(card, nowMs)) return false;
  // As soon as one session field is filled, the card must prove itself and its live flag no longer
  // counts.
  return card.liveSessionId || card.liveStatus || card.lastHeartbeatAt
    ? isProvenLiveNow(pulseCardToLiveStatusInput(card), nowMs)
    : card.isLive;
}

export function matchesPulseLiveNowFallbackFilter(card: PulseCard, nowMs = currentTime()): boolean {
  if (!isPulseLiveSurfaceCandidate(card, nowMs)) return false;
  if (card.hereNowCount > 0 || card.isLive) return true;
  // People going count by themselves only close to the start; otherwise the card needs a start
  // within the day plus one of the conditions below.
  if (card.goingCount > 0 && isEventStartingSoon(card.startsAt, nowMs)) return true;
  return (
    startsWithin(card, DAY_MS, nowMs) &&
    (card.category === 'watch_party' || isLiveHighlightFallbackCandidate(card, nowMs))
  );
}
