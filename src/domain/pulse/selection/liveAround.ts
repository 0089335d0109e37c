/*
 * Selects the cards of a nearby live strip and derives the status lines and figures shown with
 * them. Selection filters by city and activity, ranks with the shared highlight score, removes
 * repeated events and then cuts. Each description picks one status by fixed priority, so a card
 * that meets several conditions shows only the strongest. The city label is built separately, from
 * the summed pulse scores of cards with a crowd.
 */
import { t } from '@i18n/i18n';

import { firstNonBlank } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { sortByDescending, sumBy } from '@/core/values/lists';
import { joinLine } from '@/domain/events/labels/displayText';
import { formatEventLocationLine } from '@/domain/events/labels/venueNames';

import { isPulseLiveSurfaceCandidate } from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import { matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import { dedupePulseCardsByEventId } from './cardLists';
import {
  hasCrowd,
  isLiveHighlightFallbackCandidate,
  scoreLiveHighlightCandidate,
} from './highlightCandidates';
import { isPulseNowEvidence, isPulseStartingSoonEvidence, resolvePulseTimeKind } from './nowEvidence';

export const LIVE_AROUND_STRIP_SIZE = 8;
const RISING_FAST_PULSE = 40;
/**
 * The first level reached wins, so these must stay in descending order: an energy of 70 stops at
 * 60, and below 30 there is no label.
 */
const CITY_HEAT_LEVELS = [
  { from: 120, key: 'pulse.cityHeat.high' },
  { from: 60, key: 'pulse.cityHeat.building' },
  { from: 30, key: 'pulse.cityHeat.nearby' },
] as const;

type LiveAroundActivity = {
  statusKind: 'here_now' | 'happening_now' | 'going' | 'starting_soon' | 'activity';
  count?: number;
  placeLabel: string;
};

/**
 * The clock shows the start of an event that is about to begin and the end of one that is on. Its
 * time is null when the card lacks that value or has no time status.
 */
export type PulseAhoraCare = {
  locationLine: string;
  statusKind: ReturnType<typeof resolvePulseTimeKind>;
  clockIso: string | null;
  clockKind: 'starts' | 'ends' | null;
  showHot: boolean;
  momentum: 'rising_fast' | 'rising' | null;
  pulseScore: number;
  goingCount: number;
  hereNowCount: number;
  interestedCount: number;
};

/**
 * Five people going are enough, or just one if the card is trending. Cards with neither can still
 * enter through presence, the live flag, a pulse score of 25, or as a highlight candidate.
 */
export function isLiveAroundYouCandidate(card: PulseCard, nowMs = currentTime()): boolean {
  return (
    isPulseLiveSurfaceCandidate(card, nowMs) &&
    (card.hereNowCount > 0 ||
      card.isLive ||
      card.pulseScore.value >= 25 ||
      card.goingCount >= (card.isTrending ? 1 : 5) ||
      isLiveHighlightFallbackCandidate(card, nowMs))
  );
}

export function selectLiveAroundYouCards(
  cards: readonly PulseCard[],
  anchor: NearbyAnchor,
  limit = LIVE_AROUND_STRIP_SIZE,
): PulseCard[] {
  const candidates = cards.filter(
    (card) => matchesPulseNearbyCity(card, anchor) && isLiveAroundYouCandidate(card),
  );
  // The cut comes after the duplicates are removed, so repeated events do not use up places in the
  // strip.
  return dedupePulseCardsByEventId(sortByDescending(candidates, scoreLiveHighlightCandidate)).slice(0, limit);
}

export function totalCityPulseEnergy(cards: readonly PulseCard[]): number {
  // Negative scores count as zero, so a weak card cannot cancel the energy of others.
  return sumBy(cards, ({ pulseScore }) => Math.max(0, pulseScore.value));
}

export function deriveCityHeatLabel(cards: readonly PulseCard[], cityName?: string | null): string | null {
  // Only cards with a crowd add energy, but the city name may come from any card if none was
  // passed in. Without a name there is no label, however high the energy.
  const energy = totalCityPulseEnergy(cards.filter(hasCrowd));
  const level = CITY_HEAT_LEVELS.find(({ from }) => energy >= from);
  const city = firstNonBlank(cityName, ...cards.map((card) => card.city));
  return level && city ? t(level.key, { city }) : null;
}

export function describeLiveAroundActivity(card: PulseCard, nowMs = currentTime()): LiveAroundActivity {
  const placeLabel = firstNonBlank(card.venueName, card.city) ?? '';
  // Presence comes before timing: an event that is on with 3 people there reads as here_now with a
  // count of 3, not as happening_now. People going are mentioned only if the event is not on yet.
  if (card.hereNowCount > 0) return { statusKind: 'here_now', count: card.hereNowCount, placeLabel };
  if (isPulseNowEvidence(card, { nowMs })) return { statusKind: 'happening_now', placeLabel };
  if (card.goingCount > 0) return { statusKind: 'going', count: card.goingCount, placeLabel };
  return {
    statusKind: isPulseStartingSoonEvidence(card, { nowMs }) ? 'starting_soon' : 'activity',
    placeLabel,
  };
}

export function summarizeLiveAroundActivity(card: PulseCard, nowMs = currentTime()): string {
  const { statusKind, count, placeLabel } = describeLiveAroundActivity(card, nowMs);
  // The general activity status has no wording of its own, so only the place remains, which is an
  // empty string when venue and city are both blank.
  return statusKind === 'activity'
    ? placeLabel
    : joinLine(t(`pulse.cardStatus.${statusKind}`, { count }), placeLabel);
}

function describeMomentum(
  { pulseScore, isTrending }: PulseCard,
  showHot: boolean,
): PulseAhoraCare['momentum'] {
  // An upward trend at 45 is rising fast and at 30 just rising, unless the card shows as hot.
  // Without an upward trend, trending cards can reach no more than rising.
  if (pulseScore.trend === 'up')
    return showHot || pulseScore.value >= RISING_FAST_PULSE ? 'rising_fast' : 'rising';
  return isTrending || pulseScore.tier === 'trending' ? 'rising' : null;
}

export function describePulseAhoraCare(card: PulseCard, nowMs = currentTime()): PulseAhoraCare {
  const statusKind = resolvePulseTimeKind(card, nowMs);
  // A null status passes straight through, leaving the clock null as well.
  const clockKind = statusKind && (statusKind === 'starting_soon' ? 'starts' : 'ends');
  // Hot is shown only while the event is on; a hot event that is merely about to start does not
  // get the mark.
  const showHot = clockKind === 'ends' && (card.isHot || card.pulseScore.tier === 'hot');
  return {
    locationLine: formatEventLocationLine(card),
    statusKind,
    clockIso: clockKind && ((clockKind === 'starts' ? card.startsAt : card.endsAt) ?? null),
    clockKind,
    showHot,
    momentum: describeMomentum(card, showHot),
    pulseScore: card.pulseScore.value,
    goingCount: card.goingCount,
    hereNowCount: card.hereNowCount,
    interestedCount: card.interestedCount ?? 0,
  };
}
