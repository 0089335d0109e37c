/*
 * Assembles what a tab displays: its event list, the "Live around" strip, and the texts for
 * fallbacks and empty states. Cards are scoped, filtered and ranked first. If a tab that allows it
 * has no matches, other events of the same scope take their place. The strip is chosen before the
 * event list is final, since its events are then removed from that list. The notices come last
 * because they depend on what is left to show.
 */
import { t } from '@i18n/i18n';

import { getDiscoveryEmptyStateCopy } from '@/domain/discovery/surfaceEmptyStates';
import { resolveLocalArea } from '@/domain/geography/markets/localAreas';
import {
  buildMetroFallbackEmptyCopy,
  resolveMetroFallbackBannerCopy,
} from '@/domain/geography/markets/metroFallbackCopy';
import { shouldSuppressMetroEmptyState } from '@/domain/ranking/feed/metroRanking';

import { isPulseCardInactive } from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import { matchesPulseExactLocalArea, matchesPulseNearbyCity } from '../nearbyCity';
import { getPulseTabConfig, type PulseTabKey } from '../pulseTabs';
import { collapseRecurringPulseTimeslots, dedupePulseCardsByEventId, withoutEventsOf } from './cardLists';
import { sortPulseCardsForFallback } from './fallbacks';
import { isLiveAroundYouCandidate, LIVE_AROUND_STRIP_SIZE, selectLiveAroundYouCards } from './liveAround';
import {
  filterPulseCandidatesForTab,
  type PulseTabContext,
  rankPulseCandidatesForTab,
  scopeCardsToTab,
} from './tabFilter';

type Cards = readonly PulseCard[];

export type PulseTabViewModel = {
  activeTab: PulseTabKey;
  title: string;
  liveAroundTitle: string;
  liveStripTitle: string;
  rsvpSectionTitle: string;
  primarySectionTitle: string;
  liveAround: PulseCard[];
  /** Never repeats an event of `liveAround`. */
  eventCards: PulseCard[];
  /**
   * True when the tab's own filter found nothing and `eventCards` was drawn from the wider scope
   * instead.
   */
  tabFallbackActive: boolean;
  tabFallbackLabel?: string;
  /** Tells the member that the events are from outside their own area. */
  metroNotice?: string;
  liveAroundGenericFallback: boolean;
  emptyState?: { title: string; body: string };
  /**
   * `renderedCount` covers `eventCards` alone, without the strip, so it can be 0 while the tab
   * still shows events.
   */
  debug: { rawCount: number; filteredCount: number; renderedCount: number; fallbackUsed: boolean };
};

/** For these tabs, this view model uses only events that belong to the tab. */
const STRICT_TABS: readonly PulseTabKey[] = ['trending', 'following', 'live_now'];
const TAB_FALLBACK_LIMIT = 12;

function selectTabFallbackCards(scopePool: Cards, { nowMs }: PulseTabContext): PulseCard[] {
  const active = scopePool.filter((card) => !isPulseCardInactive(card, nowMs));
  // Series are collapsed before the cut; otherwise a weekly event could fill several of the 12
  // places.
  return collapseRecurringPulseTimeslots(sortPulseCardsForFallback(active), scopePool).slice(
    0,
    TAB_FALLBACK_LIMIT,
  );
}

/**
 * Tries sources in order of relevance: the tab's ranked cards, or for some tabs the whole pool
 * ranked by the tab's rules, then nearby cards, then the general fallback order. The first source
 * that leaves a card after `toStrip` wins; sources aren't mixed.
 */
function selectLiveAroundForTab(tab: PulseTabKey, cards: Cards, ranked: Cards, context: PulseTabContext) {
  // A travel city narrows the pool just while travel mode is on, because `scopeCardsToTab` returns
  // all cards otherwise.
  const pool = context.travelCity ? scopeCardsToTab('nearby', cards, context) : cards;
  // The size limit is applied after duplicates, unsuitable cards and repeated series are gone, so
  // these don't leave gaps in the strip.
  const toStrip = (candidates: Cards) =>
    collapseRecurringPulseTimeslots(
      dedupePulseCardsByEventId(candidates).filter((card) => isLiveAroundYouCandidate(card)),
      pool,
    ).slice(0, LIVE_AROUND_STRIP_SIZE);

  const isStrict = STRICT_TABS.includes(tab);
  // The World Cup tab doesn't rank unrelated cards as its own, but unlike the strict tabs it goes
  // on to the generic sources below.
  const borrowsPool = ranked.length === 0 && !isStrict && tab !== 'world_cup';
  const own = toStrip(borrowsPool ? rankPulseCandidatesForTab(tab, pool, context) : ranked);
  if (own.length > 0 || isStrict) return { cards: own, usedGenericFallback: false };

  const nearby = toStrip(selectLiveAroundYouCards(pool, context.anchor, pool.length));
  // The flag is true even if both generic sources are empty. It tells that the tab's own cards
  // gave no strip, not that others filled it.
  return {
    cards: nearby.length > 0 ? nearby : toStrip(sortPulseCardsForFallback(pool)),
    usedGenericFallback: true,
  };
}

/** Returns texts for a member whose own area has no events while the rest of its metro area has some. Otherwise null. */
function describeMetroNotice(
  cards: Cards,
  { anchor, onboardingCityKey, onboardingCityName }: PulseTabContext,
) {
  // The anchor wins over the city chosen at onboarding, separately for key and name.
  const home = {
    cityKey: anchor.backendCityKey ?? onboardingCityKey,
    cityName: anchor.cityName ?? onboardingCityName,
  };
  // Both counts use all cards passed in, not those of the tab, so the notice describes the area
  // rather than the theme.
  const metroInventoryCount = cards.filter((card) => matchesPulseNearbyCity(card, anchor)).length;
  const exactAreaCount = cards.filter((card) => matchesPulseExactLocalArea(card, anchor)).length;
  const isOn =
    metroInventoryCount > 0 &&
    shouldSuppressMetroEmptyState({
      anchorCityKey: home.cityKey,
      anchorCityName: home.cityName,
      exactAreaCount,
      metroInventoryCount,
    });
  if (!isOn) return null;

  const { displayName: localDisplayName, metroKey } = resolveLocalArea(home);
  return {
    banner: resolveMetroFallbackBannerCopy(home),
    copy: buildMetroFallbackEmptyCopy({ localDisplayName, metroKey }),
  };
}

function describeEmptyTab(tab: PulseTabKey, { travelModeEnabled, travelCity, anchor }: PulseTabContext) {
  return getDiscoveryEmptyStateCopy({
    feature: tab === 'world_cup' ? tab : 'pulse',
    cityName: travelModeEnabled && travelCity ? travelCity : anchor.cityName,
  });
}

export function buildPulseTabViewModel(
  tab: PulseTabKey,
  cards: Cards,
  context: PulseTabContext,
): PulseTabViewModel {
  const config = getPulseTabConfig(tab);
  const isStrict = STRICT_TABS.includes(tab);
  // The scope holds what the tab could show and `tabCards` what truly matches it. Keeping both
  // tells a tab without matches from a place without events.
  const scopePool = dedupePulseCardsByEventId(scopeCardsToTab(tab, cards, context));
  const tabCards = dedupePulseCardsByEventId(filterPulseCandidatesForTab(tab, cards, context));
  const ranked = rankPulseCandidatesForTab(tab, tabCards, context);

  // Offline, an empty result may just mean that cards didn't load, so it isn't filled with other
  // events. An empty scope has nothing to offer either.
  const tabFallbackActive =
    !isStrict && !context.networkFailed && scopePool.length > 0 && ranked.length === 0;
  const primary = tabFallbackActive
    ? selectTabFallbackCards(scopePool, context)
    : collapseRecurringPulseTimeslots(ranked, scopePool);
  // The strip gets the ranked cards, not `primary`, so fallback events aren't taken for the tab's
  // own.
  const strip = selectLiveAroundForTab(tab, cards, ranked, context);
  const eventCards = withoutEventsOf(primary, strip.cards);

  const metro = describeMetroNotice(cards, context);
  // A strict tab is empty when both lists are. Another tab counts as empty when its scope has no
  // cards and there is no metro notice.
  const isEmpty =
    (isStrict && eventCards.length + strip.cards.length === 0) || (scopePool.length === 0 && !metro);
  // Needs events on screen although none matched the tab, which means that the fallback filled the
  // list.
  const metroCopy = ranked.length === 0 && eventCards.length > 0 ? metro?.copy : undefined;

  // A metro banner takes precedence over the tab's own fallback text and can appear while
  // `tabFallbackActive` is false. `emptyState` may likewise accompany a filled list, as it carries
  // the metro text in that case.
  return {
    activeTab: tab,
    title: config.subtitle,
    liveAroundTitle: config.liveAroundTitle,
    liveStripTitle: config.liveStripTitle,
    rsvpSectionTitle: config.rsvpSectionTitle,
    primarySectionTitle:
      tab === 'nearby' && context.travelModeEnabled ? t('pulse.travelCityPicks') : config.primarySectionTitle,
    liveAround: strip.cards,
    eventCards,
    tabFallbackActive,
    tabFallbackLabel: metro?.banner ?? (tabFallbackActive ? config.fallbackBody : undefined),
    metroNotice: metroCopy?.title,
    liveAroundGenericFallback: strip.usedGenericFallback,
    emptyState: isEmpty ? describeEmptyTab(tab, context) : metroCopy,
    debug: {
      rawCount: cards.length,
      filteredCount: tabCards.length,
      renderedCount: eventCards.length,
      fallbackUsed: tabFallbackActive,
    },
  };
}
