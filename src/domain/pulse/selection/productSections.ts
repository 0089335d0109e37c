/*
 * Splits one list of event cards and activities into the sections of the Pulse screen. Followed
 * event ids are collected first, since they feed both the buckets and the list of followed events.
 * The cards are then put into overlapping buckets that a shared helper dedupes, and the time-based
 * sections are built one after another, each leaving out the events already placed. The remaining
 * lists are not all exclusive, so an event may appear in more than one of them.
 */
import { sortByDescending } from '@/core/values/lists';
import { dedupeDiscoverySectionBuckets } from '@/domain/discovery/sectionAssignment';
import { shouldShowPersonalizedLabel } from '@/domain/events/time/activitySignals';
import {
  type DiscoveryRankContext,
  scorePulseCardDiscoveryBreakdown,
  scorePulseCardForDiscovery,
} from '@/domain/ranking/scores/rankScore';

import type { PulseRsvpActivityItem } from '../activity/activityTypes';
import type { PulseCard } from '../cards/pulseCard';
import { withoutEventsOf } from './cardLists';
import {
  buildPulseFollowingSubjects,
  collectPulseFollowingEventIds,
  type PulseFollowingSubjects,
  selectPulseFollowingAggregates,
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

export type Cards = readonly PulseCard[];
type SectionOptions = RisingOptions & { rankContext?: DiscoveryRankContext };
export type CardSection = 'now' | 'startingSoon' | 'heatingUp' | 'localPicks' | 'forYou';

export type PulseProductSections = Record<CardSection | 'rising' | 'followingEventCards', PulseCard[]> & {
  yourPeople: PulseFollowingAggregate[];
};

function isPulseForYouEligible(card: PulseCard, rankContext?: DiscoveryRankContext): boolean {
  return shouldShowPersonalizedLabel(scorePulseCardDiscoveryBreakdown(card, rankContext).personal);
}

/**
 * Being a pick is not enough; the event also needs attendance or has to be on or about to start.
 */
function isPulseLocalPickAhoraEligible(card: PulseCard, clock: Clock): boolean {
  return isEditorialPick(card) && (hasCrowd(card) || isNowOrSoon(card, clock));
}

function assignPulseEventSectionBuckets(
  cards: Cards,
  followingEventIds: ReadonlySet<string>,
  options: SectionOptions,
) {
  // These filters overlap, for example a live card also passes the happening_now filter, so the
  // buckets cannot be used without the dedupe step.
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

/**
 * Without followed subjects the sets are empty, so no event counts as followed and yourPeople gets
 * no activities to aggregate.
 */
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

  // The two lists are ranked separately, so a live event comes before one that is merely happening
  // now, even if it scores lower.
  const now = [...rank(buckets.live), ...rank(buckets.happening_now)];
  // This section has no bucket of its own and draws on all cards, so events already in now have to
  // be taken out first.
  const startingSoon = rank(
    withoutEventsOf(eventCards, now).filter((card) => isPulseStartingSoonEvidence(card, options)),
  );
  // The bucket was filled without regard to startingSoon, so an event that is both rising and
  // about to start would show twice without this subtraction.
  const heatingUp = withoutEventsOf(buckets.heating_up, now, startingSoon);
  // What is left feeds only localPicks, so a pick that already appears in one of the three
  // sections above is not repeated there. forYou draws on its bucket instead.
  const rest = withoutEventsOf(eventCards, now, startingSoon, heatingUp);
  return {
    now,
    startingSoon,
    heatingUp,
    // Unlike `heatingUp`, this list also contains events of `now` and `startingSoon`.
    rising: rank(eventCards.filter((card) => isPulseRisingEligible(card, options))),
    yourPeople: selectPulseFollowingAggregates(activities, subjects.userIds),
    followingEventCards: eventCards.filter(({ eventId }) => followingEventIds.has(eventId)),
    localPicks: rank(rest.filter((card) => isPulseLocalPickAhoraEligible(card, options))),
    forYou: rank(buckets.personalized),
  };
}
