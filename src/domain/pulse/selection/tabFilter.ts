/*
 * Decides which cards belong to a tab and in what order they appear. Filtering narrows the cards
 * by city while travelling, applies the tab's own test and then the general eligibility check.
 * Ranking is a separate step that removes nothing, so it expects a list already filtered for the
 * tab. It sorts by a score common to all tabs, and the keys particular to a tab matter just for
 * ties. Both steps read the same context.
 */
import { currentTime } from '@/core/time/clock';
import { sortByDescending } from '@/core/values/lists';
import { matchesDiscoveryCityLabel } from '@/domain/discovery/cityScopes';
import { isDiscoveryFeedEligible } from '@/domain/events/categories/eventClassification';
import { scorePulseLocalityBlend } from '@/domain/ranking/feed/metroRanking';
import { type DiscoveryRankContext, scorePulseCardForDiscovery } from '@/domain/ranking/scores/rankScore';
import { scoreTravelCityRelevance } from '@/domain/travel/travelDiscovery';
import { scoreWorldCupCityRelevance } from '@/domain/worldCup/tournament/citySignals';

import type { PulseCard } from '../cards/pulseCard';
import { matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import type { PulseTabKey } from '../pulseTabs';
import { earliness } from './cardLists';
import { matchesPulseLiveNowFilter } from './highlightCandidates';
import { isWorldCupCard, matchesThemedTab } from './tabThemes';

export type PulseTabContext = {
  anchor: NearbyAnchor;
  travelModeEnabled: boolean;
  travelCity?: string;
  nowMs?: number;
  followingEventIds?: ReadonlySet<string>;
  networkFailed: boolean;
  onboardingCityKey?: string;
  onboardingCityName?: string;
};

type Cards = readonly PulseCard[];

export function buildPulseRankContext({
  anchor,
  travelModeEnabled,
  nowMs = currentTime(),
}: PulseTabContext): DiscoveryRankContext {
  return {
    now: new Date(nowMs),
    anchorCityKey: anchor.backendCityKey,
    anchorCityName: anchor.cityName,
    travelModeDiscoveryActive: travelModeEnabled,
  };
}

/**
 * Outside travel mode the cards pass through unchanged, even for the nearby tab, which tests the
 * city itself in `matchesTab`. The World Cup tab keeps cards from all cities in either mode.
 */
export function scopeCardsToTab(tab: PulseTabKey, cards: Cards, context: PulseTabContext): Cards {
  if (tab === 'world_cup' || !context.travelModeEnabled) return cards;
  return cards.filter((card) => matchesPulseNearbyCity(card, context.anchor));
}

function matchesTab(card: PulseCard, tab: PulseTabKey, context: PulseTabContext): boolean {
  switch (tab) {
    case 'nearby':
      return matchesPulseNearbyCity(card, context.anchor);
    case 'live_now':
      return matchesPulseLiveNowFilter(card, context.nowMs);
    case 'trending':
      return card.isTrending;
    case 'following':
      // Without a set of followed events nothing matches, so the tab is empty rather than
      // unfiltered.
      return context.followingEventIds?.has(card.eventId) ?? false;
    case 'world_cup':
      return isWorldCupCard(card);
    // By now the compiler has narrowed `tab` to the themes. A new tab key that is neither a theme
    // nor handled above therefore fails to compile here.
    default:
      return matchesThemedTab(card, tab);
  }
}

export function filterPulseCandidatesForTab(
  tab: PulseTabKey,
  cards: Cards,
  context: PulseTabContext,
): PulseCard[] {
  return scopeCardsToTab(tab, cards, context).filter(
    (card) =>
      matchesTab(card, tab, context) && isDiscoveryFeedEligible({ id: card.eventId, title: card.title }),
  );
}

export function scoreTabCityRelevance(
  tab: PulseTabKey,
  item: { itemCity: string; textParts: (string | undefined)[] },
  { onboardingCityKey, onboardingCityName, travelCity }: PulseTabContext,
): number {
  return tab === 'world_cup'
    ? scoreWorldCupCityRelevance({ ...item, cityKey: onboardingCityKey, cityName: onboardingCityName })
    : scoreTravelCityRelevance({ ...item, travelCity });
}

function cityBoostScore(card: PulseCard, tab: PulseTabKey, context: PulseTabContext): number {
  const { anchor } = context;
  // These two cases compare the card with a city other than the anchor: the World Cup tab with the
  // onboarding city, a travelling nearby tab with the travel city. The card's texts are passed as
  // well, so more than its city field can count.
  if (tab === 'world_cup' || (tab === 'nearby' && context.travelModeEnabled && context.travelCity)) {
    const textParts = [card.title, card.activityText, card.venueName, card.city, card.neighborhood];
    return scoreTabCityRelevance(tab, { itemCity: card.city, textParts }, context);
  }
  // `pulseScore` is overridden after the spread because the card holds an object there, of which
  // the number is needed.
  const blend = scorePulseLocalityBlend({
    ...card,
    cityName: card.city,
    pulseScore: card.pulseScore.value,
    anchorCityKey: anchor.backendCityKey,
    anchorCityName: anchor.cityName,
  });
  // A positive blend is returned as it is. The fixed 3 for a nearby city and 2 for a matching
  // label serve cards for which the blend gives nothing.
  if (blend > 0) return blend;
  if (matchesPulseNearbyCity(card, anchor)) return 3;
  return matchesDiscoveryCityLabel(card.city, anchor.cityName) ? 2 : 0;
}

/**
 * Later keys are consulted when the earlier ones are equal. In the trending tab, 4 going and 1
 * present give 2 * 4 + 3 * 1 = 11, as do 1 going and 3 present (2 + 9), so the views decide
 * between them.
 */
function tieBreakers(tab: PulseTabKey, context: PulseTabContext): ((card: PulseCard) => number)[] {
  if (tab === 'live_now') return [(card) => card.hereNowCount, earliness, (card) => card.pulseScore.value];
  if (tab === 'trending')
    return [(card) => 2 * card.goingCount + 3 * card.hereNowCount, (card) => card.viewCount];
  return [(card) => cityBoostScore(card, tab, context)];
}

export function rankPulseCandidatesForTab(
  tab: PulseTabKey,
  cards: Cards,
  context: PulseTabContext,
): PulseCard[] {
  // Built once per call, so that all cards are scored against the same time and anchor.
  const rankContext = buildPulseRankContext(context);
  return sortByDescending(
    cards,
    (card) => scorePulseCardForDiscovery(card, rankContext),
    ...tieBreakers(tab, context),
  );
}
