import { DAY_MS } from '@/core/time/durations';
import { sortByDescending } from '@/core/values/lists';
import { dedupeDiscoverySectionBuckets } from '@/domain/discovery/sectionAssignment';
import { shouldShowPersonalizedLabel } from '@/domain/events/time/activitySignals';
import {
  type DiscoveryRankContext,
  scorePulseCardDiscoveryBreakdown,
  scorePulseCardForDiscovery,
} from '@/domain/ranking/scores/rankScore';

import type { PulseRsvpActivityItem } from '../activity/activityTypes';
import { isPulseCardInactive } from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import type { PulseTabKey } from '../pulseTabs';
import { dedupePulseCardsByEventId, sortByStart, startsBetween, withoutEventsOf } from './cardLists';
import {
  buildPulseFollowingSubjects,
  collectPulseFollowingEventIds,
  type PulseFollowingSubjects,
  selectPulseFollowingAggregates,
  TONIGHT_WINDOW_MS,
} from './followingRules';
import { hasCrowd, isEditorialPick } from './highlightCandidates';
import {
  type Clock,
  isNowOrSoon,
  isPulseLiveEligible,
  isPulseNowEvidence,
  isPulseStartingSoonEvidence,
} from './nowEvidence';
import { isPulseRisingEligible, type RisingOptions } from './risingEvidence';
import type { PulseFollowingAggregate } from './socialProof';

export const YOUR_PEOPLE_PREVIEW_LIMIT = 4;
const UPCOMING_CITY_HORIZON_MS = 30 * DAY_MS;

type Cards = readonly PulseCard[];
type SectionOptions = RisingOptions & { rankContext?: DiscoveryRankContext };
type CardSection = 'now' | 'startingSoon' | 'heatingUp' | 'localPicks' | 'forYou';

export type PulseProductSections = Record<CardSection | 'rising' | 'followingEventCards', PulseCard[]> & {
  yourPeople: PulseFollowingAggregate[];
};

function isPulseForYouEligible(card: PulseCard, rankContext?: DiscoveryRankContext): boolean {
  return shouldShowPersonalizedLabel(scorePulseCardDiscoveryBreakdown(card, rankContext).personal);
}

function isPulseLocalPickAhoraEligible(card: PulseCard, clock: Clock): boolean {
  return isEditorialPick(card) && (hasCrowd(card) || isNowOrSoon(card, clock));
}

function assignPulseEventSectionBuckets(
  cards: Cards,
  followingEventIds: ReadonlySet<string>,
  options: SectionOptions,
) {
  return dedupeDiscoverySectionBuckets({
    live: cards.filter((card) => isPulseLiveEligible(card, options.nowMs)),
    happening_now: cards.filter((card) => isPulseNowEvidence(card, options)),
    heating_up: cards.filter((card) => isPulseRisingEligible(card, options)),
    following: cards.filter(({ eventId }) => followingEventIds.has(eventId)),
    personalized: cards.filter((card) => isPulseForYouEligible(card, options.rankContext)),
  });
}

function rankCards(cards: Cards, rankContext?: DiscoveryRankContext): PulseCard[] {
  return sortByDescending(cards, (card) => scorePulseCardForDiscovery(card, rankContext));
}

export function buildPulseProductSections({
  eventCards,
  activities,
  followingSubjects: subjects = buildPulseFollowingSubjects([]),
  ...options
}: SectionOptions & {
  eventCards: Cards;
  activities: readonly PulseRsvpActivityItem[];
  followingSubjects?: PulseFollowingSubjects;
}): PulseProductSections {
  const { nowMs, rankContext } = options;
  const followingEventIds = collectPulseFollowingEventIds({ activities, eventCards, subjects, nowMs });
  const buckets = assignPulseEventSectionBuckets(eventCards, followingEventIds, options);
  const rank = (cards: Cards) => rankCards(cards, rankContext);

  const now = [...rank(buckets.live), ...rank(buckets.happening_now)];
  const startingSoon = rank(
    withoutEventsOf(eventCards, now).filter((card) => isPulseStartingSoonEvidence(card, options)),
  );
  const heatingUp = withoutEventsOf(buckets.heating_up, now, startingSoon);
  const rest = withoutEventsOf(eventCards, now, startingSoon, heatingUp);
  return {
    now,
    startingSoon,
    heatingUp,
    // What is on or about to start rises, too.
    rising: rank(eventCards.filter((card) => isPulseRisingEligible(card, options))),
    yourPeople: selectPulseFollowingAggregates(activities, subjects.userIds),
    followingEventCards: eventCards.filter(({ eventId }) => followingEventIds.has(eventId)),
    localPicks: rank(rest.filter((card) => isPulseLocalPickAhoraEligible(card, options))),
    forYou: rank(buckets.personalized),
  };
}

function startsAhead(card: PulseCard, windowMs: number, nowMs: number): boolean {
  return startsBetween(card, nowMs, nowMs + windowMs) && !isPulseCardInactive(card, nowMs);
}

/** Later tonight: too far off to be starting soon. */
function isPulseAhoraTonightFallback(card: PulseCard, nowMs: number): boolean {
  return startsAhead(card, TONIGHT_WINDOW_MS, nowMs) && !isNowOrSoon(card, { nowMs });
}

function isPulseAhoraRenderable(card: PulseCard, nowMs: number): boolean {
  return isNowOrSoon(card, { nowMs }) || startsAhead(card, TONIGHT_WINDOW_MS, nowMs);
}

/** What is on now or tonight and stands in no section. */
export function selectPulseFeedEventCards({
  eventCards,
  nowMs = Date.now(),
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
  { nowMs = Date.now(), limit = 4 } = {},
): PulseCard[] {
  const upcoming = cards.filter(
    (card) =>
      card.eventId &&
      !excludedEventIds.has(card.eventId) &&
      startsAhead(card, UPCOMING_CITY_HORIZON_MS, nowMs),
  );
  return dedupePulseCardsByEventId(sortByStart(upcoming)).slice(0, limit);
}

export function selectPulseAhoraFallbackCards(
  cards: Cards,
  { nowMs = Date.now(), limit = 12 } = {},
): PulseCard[] {
  const tonight = cards.filter((card) => isPulseAhoraTonightFallback(card, nowMs));
  return sortByStart(tonight).slice(0, limit);
}

export function selectPulseTabEventCards(
  tab: PulseTabKey,
  sections: PulseProductSections,
  leftover: Cards,
): PulseCard[] {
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
