/*
 * Chooses cards by how soon they start and tells whether a tab has something to show. The
 * selectors share one test for an active event that starts within a window, and differ in the
 * window's length and in what they leave out. The sections must be built before the feed is
 * selected, because the feed is what remains after their events are removed. One `nowMs` is used
 * throughout a call, so that all its cards are judged at the same moment.
 */
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';

import { isPulseCardInactive } from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import type { PulseTabKey } from '../pulseTabs';
import { dedupePulseCardsByEventId, sortByStart, startsBetween, withoutEventsOf } from './cardLists';
import { TONIGHT_WINDOW_MS } from './followingRules';
import { type Clock, isNowOrSoon } from './nowEvidence';
import type { Cards, CardSection, PulseProductSections } from './productSections';

const UPCOMING_CITY_HORIZON_MS = 30 * DAY_MS;

/**
 * An event that has already begun fails this test, however long it still runs; `isNowOrSoon` has
 * to catch those.
 */
function startsAhead(card: PulseCard, windowMs: number, nowMs: number): boolean {
  return startsBetween(card, nowMs, nowMs + windowMs) && !isPulseCardInactive(card, nowMs);
}

/**
 * Unlike the function below, this leaves out events that are on now or soon, so it yields just the
 * later part of tonight.
 */
function isPulseAhoraTonightFallback(card: PulseCard, nowMs: number): boolean {
  return startsAhead(card, TONIGHT_WINDOW_MS, nowMs) && !isNowOrSoon(card, { nowMs });
}

function isPulseAhoraRenderable(card: PulseCard, nowMs: number): boolean {
  return isNowOrSoon(card, { nowMs }) || startsAhead(card, TONIGHT_WINDOW_MS, nowMs);
}

/**
 * `now` is required while the other sections default to empty lists. A section that isn't passed
 * removes nothing, so its events can appear in the feed again.
 */
export function selectPulseFeedEventCards({
  eventCards,
  nowMs = currentTime(),
  now,
  startingSoon = [],
  heatingUp = [],
  localPicks = [],
  forYou = [],
}: Clock & Partial<Record<CardSection, Cards>> & { eventCards: Cards; now: Cards }): PulseCard[] {
  return withoutEventsOf(eventCards, now, startingSoon, heatingUp, localPicks, forYou).filter((card) =>
    isPulseAhoraRenderable(card, nowMs),
  );
}

export function selectPulseUpcomingCityCards(
  cards: Cards,
  excludedEventIds: ReadonlySet<string> = new Set(),
  { nowMs = currentTime(), limit = 4 } = {},
): PulseCard[] {
  const upcoming = cards.filter(
    (card) =>
      card.eventId &&
      !excludedEventIds.has(card.eventId) &&
      startsAhead(card, UPCOMING_CITY_HORIZON_MS, nowMs),
  );
  // The cut comes last, so that two cards of one event don't use up two of the four places.
  return dedupePulseCardsByEventId(sortByStart(upcoming)).slice(0, limit);
}

export function selectPulseAhoraFallbackCards(
  cards: Cards,
  { nowMs = currentTime(), limit = 12 } = {},
): PulseCard[] {
  const tonight = cards.filter((card) => isPulseAhoraTonightFallback(card, nowMs));
  return sortByStart(tonight).slice(0, limit);
}

export function selectPulseTabEventCards(
  tab: PulseTabKey,
  sections: PulseProductSections,
  leftover: Cards,
): PulseCard[] {
  // The live tab has no event list; its content check below looks at clips alone. The other
  // branches return copies, so a caller can sort or change the result without touching the
  // sections.
  if (tab === 'live_now') return [];
  if (tab === 'trending') return [...sections.rising];
  return [...(tab === 'following' ? sections.followingEventCards : leftover)];
}

export function pulseTabHasRenderableContent({
  tab,
  upcomingCount = 0,
  ...counts
}: {
  tab: PulseTabKey;
  liveClipCount: number;
  heatingUpCount: number;
  followingActivityCount: number;
  followingEventCount: number;
  postCount: number;
  nowCount: number;
  startingSoonCount: number;
  upcomingCount?: number;
  leftoverCount: number;
}): boolean {
  // Each tab counts just what it can display. Three live clips fill the following tab, but a tab
  // of the default branch with nothing else remains empty. `upcomingCount` has a default because
  // adding undefined would give NaN, and NaN > 0 is false even when other counts are positive.
  switch (tab) {
    case 'live_now':
      return counts.liveClipCount > 0;
    case 'trending':
      return counts.heatingUpCount > 0;
    case 'following':
      return (
        counts.followingActivityCount + counts.followingEventCount + counts.postCount + counts.liveClipCount >
        0
      );
    default:
      return (
        counts.nowCount + counts.startingSoonCount + upcomingCount + counts.leftoverCount + counts.postCount >
        0
      );
  }
}
