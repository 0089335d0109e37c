/*
 * Ranks hot scene cards and fills in their energy label, reason and rank. Each card is paired with
 * at most one cached row, whose values are combined with attendance, social signals, city
 * relevance and team preference into a score. The ranking reason decides the order first, so the
 * score only orders cards that share a reason.
 */
import { t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { sortByDescending } from '@/core/values/lists';
import { readOneOf } from '@/core/values/read';
import type { EventSocialSignal } from '@/domain/ranking/signals/socialSignals';

import {
  findTeamReason,
  getTeamPreferenceBoost,
  REASON_ORDER,
  resolveCardRankingReason,
} from './cardRanking';
import type { WorldCupHubCacheRow } from './hubCacheRow';
import type { WorldCupTeamPreferenceInput } from './teamPreferences';
import { scoreWorldCupCityRelevance } from './tournament/citySignals';
import type { WorldCupCard } from './worldCupCard';

/**
 * Reaching either limit is enough to make a scene packed.
 */
const PACKED_GOING = 50;
const PACKED_HERE = 4;
/**
 * With 50 going, 4 there and an official zone, a card has 1.2 * 50 + 4 * 4 + 25 = 101 before the
 * other parts are added.
 */
const WEIGHTS = { going: 1.2, hereNow: 4, official: 25, editors: 10, social: 2 };

interface HotSceneContext {
  hubCacheRows: readonly WorldCupHubCacheRow[];
  socialSignals: ReadonlyMap<string, EventSocialSignal>;
  cityKey: string | null;
  cityName: string | null;
}

/** Editors can mark a scene as official or packed before its numbers show that. */
function resolveEnergyLabel(card: WorldCupCard, row: WorldCupHubCacheRow | undefined): string | undefined {
  const { goingCount = 0, hereNowCount = 0 } = card.event ?? {};
  const isPacked = goingCount >= PACKED_GOING || hereNowCount >= PACKED_HERE;
  // Official wins over packed when both apply, but a recognized label in the row overrides either.
  // Any other value in the row is ignored.
  const ownEnergy = card.isOfficialFanZone ? 'official' : isPacked && 'packed';
  const energy = readOneOf(trimToLowerCase(row?.energyLabel), ['official', 'packed']) ?? ownEnergy;
  return energy ? t(`worldCup.energy.${energy}`) : undefined;
}

/** Editors can increase a scene's score and write the reason that its card shows. */
export function rankHotSceneCards(
  cards: readonly WorldCupCard[],
  preferences: WorldCupTeamPreferenceInput,
  { hubCacheRows, socialSignals, cityKey, cityName }: HotSceneContext,
): WorldCupCard[] {
  const rows = hubCacheRows.filter(({ section }) => section === 'hot_scene');
  const ranked = cards.map((card) => {
    const { event } = card;
    // A title match is preferred to an event id match, and titles are compared without regard to
    // case or outer spaces.
    const row =
      rows.find(({ title }) => title && trimToLowerCase(title) === trimToLowerCase(card.title)) ??
      rows.find(({ eventId }) => eventId && card.route.type === 'event' && eventId === card.route.eventId);
    const relevance = event
      ? scoreWorldCupCityRelevance({
          textParts: [event.title, event.description],
          itemCity: event.venue.location.city,
          cityKey,
          cityName,
        })
      : 0;
    // `adminBoost` replaces the row's `score` rather than adding to it, and a boost of 0 counts as
    // set. A boost of 3 adds 10 * 3 = 30.
    const heat =
      WEIGHTS.going * (event?.goingCount ?? 0) +
      WEIGHTS.hereNow * (event?.hereNowCount ?? 0) +
      (card.isOfficialFanZone ? WEIGHTS.official : 0) +
      WEIGHTS.editors * (row?.adminBoost ?? row?.score ?? 0) +
      WEIGHTS.social * (socialSignals.get(event?.id ?? '')?.signalScore ?? 0) +
      relevance;
    return {
      score: heat + getTeamPreferenceBoost(card, findTeamReason(card, preferences, row)),
      card: {
        ...card,
        energyLabel: resolveEnergyLabel(card, row),
        reasonText: row?.reason ?? undefined,
        rankingReason: resolveCardRankingReason(card, preferences),
        rank: row?.rank ?? undefined,
      } satisfies WorldCupCard,
    };
  });
  // The index is negated because the sort is descending, so earlier reasons come first. Every
  // reason in use must be in `REASON_ORDER`: a missing one has index -1, which becomes 1 and sorts
  // ahead of the rest. After sorting, cards without a rank from their row get their position,
  // starting at 1.
  return sortByDescending(
    ranked,
    ({ card }) => -REASON_ORDER.indexOf(card.rankingReason),
    ({ score }) => score,
  ).map(({ card }, index) => ({ ...card, rank: card.rank ?? index + 1 }));
}
