/*
 * Decides when a tab whose filter removed every card should show substitutes, and picks and orders
 * those cards. A fallback needs source cards and no network failure, so neither an error nor an
 * empty source triggers it. The live-now selection filters with its own rule, sorts by heat and
 * attendance, and cuts last so that the strongest cards survive.
 */
import { currentTime } from '@/core/time/clock';
import { sortByDescending } from '@/core/values/lists';

import type { PulseCard } from '../cards/pulseCard';
import type { PulseTabKey } from '../pulseTabs';
import { matchesPulseLiveNowFallbackFilter } from './highlightCandidates';

type FallbackDecision = {
  networkFailed: boolean;
  selectedFilter: PulseTabKey;
  sourceCardCount: number;
  rankedFilteredCount: number;
};

/**
 * People already there weigh more than people going: a live card with 2 going and 1 here gets 20 +
 * 4 + 3 = 27 before its pulse score and boost.
 */
function scoreFallbackEnergy(card: PulseCard): number {
  const heat = (card.isLive ? 20 : 0) + (card.isTrending ? 10 : 0) + (card.isHot ? 8 : 0);
  return heat + 2 * card.goingCount + 3 * card.hereNowCount + card.pulseScore.value + (card.rankBoost ?? 0);
}

function hasFilteredEverythingOut(tab: PulseTabKey, input: FallbackDecision): boolean {
  return (
    !input.networkFailed &&
    input.selectedFilter === tab &&
    input.sourceCardCount > 0 &&
    input.rankedFilteredCount === 0
  );
}

export const shouldUsePulseNearbyFallback = (input: FallbackDecision) =>
  hasFilteredEverythingOut('nearby', input);
export const shouldUsePulseLiveNowFallback = (input: FallbackDecision) =>
  hasFilteredEverythingOut('live_now', input);

export function sortPulseCardsForFallback(cards: readonly PulseCard[]): PulseCard[] {
  return sortByDescending(cards, scoreFallbackEnergy);
}

export function selectPulseLiveNowFallbackCards(
  cards: readonly PulseCard[],
  limit = 12,
  nowMs = currentTime(),
): PulseCard[] {
  return sortPulseCardsForFallback(
    cards.filter((card) => matchesPulseLiveNowFallbackFilter(card, nowMs)),
  ).slice(0, limit);
}
