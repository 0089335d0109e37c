/*
 * Builds the feed of the tournament mode from data that is already loaded: four card sections, a
 * home summary and the matchday's matches. The matches are enriched and sorted before the summary,
 * which takes them as input. Three sections then draw on the summary, while the hottest scenes are
 * ranked straight from the nearby events. Every section ends with the same steps: drop cards that
 * can't be rendered, remove repeated ids, add fallback pictures. Repeats are removed within a
 * section, so one card may still appear in two sections.
 */
import { currentDate } from '@/core/time/clock';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { filterNearMetroEvents } from '@/domain/events/categories/placePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { assignDeterministicFallbackImagesForSection } from '@/domain/imagery/catalog/fallbackPick';
import type { WatchPlace } from '@/domain/places/watchPlace';
import type { EventSocialSignal } from '@/domain/ranking/signals/socialSignals';

import {
  eventToWorldCupEventCard,
  officialFanZoneToWorldCupCard,
  watchPlaceToWorldCupPlaceCard,
} from './buildCards';
import { sortWorldCupCardsByTeamPreference } from './cardRanking';
import { getWorldCupHomeSummary, type WorldCupHomeSummary } from './homeSummary';
import { rankHotSceneCards } from './hotScenes';
import type { WorldCupHubCacheRow } from './hubCacheRow';
import {
  enrichMatchSummaries,
  sortMatchSummariesByTeamPreference,
  type WorldCupMatchSummary,
} from './matchSummaries';
import type { WorldCupTeamPreferenceInput } from './teamPreferences';
import { getMatchdayMatches, type WorldCupMatch } from './tournament/matches';
import { type WatchPartyCandidate, watchPartyCandidateToBrowseRow } from './watchPartyCandidates';
import { filterRenderableWorldCupCards, type WorldCupCard } from './worldCupCard';

export interface WorldCupHub {
  /** All matches of the tournament. */
  matches: readonly WorldCupMatch[];
  /**
   * Not limited to a city; buildWorldCupModeFeed narrows them itself.
   */
  events: readonly DiscoveryEvent[];
  places: WatchPlace[];
  candidates: WatchPartyCandidate[];
  hubCacheRows: WorldCupHubCacheRow[];
  socialSignals: ReadonlyMap<string, EventSocialSignal>;
}

export type WorldCupFeedSection =
  | 'fan_events'
  | 'official_fan_zones'
  | 'hottest_scenes'
  | 'live_supporter_scenes';

export interface WorldCupModeFeed {
  sections: Record<WorldCupFeedSection, WorldCupCard[]>;
  summary: WorldCupHomeSummary;
  /** The matches of the current or next matchday. */
  matches: WorldCupMatchSummary[];
}

interface WorldCupModeFeedInput {
  hub: WorldCupHub;
  preferences: WorldCupTeamPreferenceInput;
  cityKey: string | null;
  cityName: string | null;
  /**
   * The one instant that match status, summary and event cards are worked out for. It defaults to
   * the clock.
   */
  now?: Date;
}

/**
 * Picks fallback pictures for a whole section in one call, for the cards without an imageUrl. The
 * picks are looked up by card id, so ids must already be unique, which toSection sees to.
 */
function withDistinctPictures(cards: WorldCupCard[]): WorldCupCard[] {
  const picks = assignDeterministicFallbackImagesForSection(
    cards
      .filter(({ imageUrl }) => !imageUrl)
      .map(({ id, title, cityKey, teamCode, event }) => ({
        entityId: id,
        title,
        cityKey,
        category: event?.category,
        venueType: event?.venue.type,
        tags: event?.tags,
        teamCodes: teamCode ? [teamCode] : undefined,
        isWorldCup: true,
      })),
  );
  // A card with its own picture took no part in the pick, so its fallbackImageKey becomes
  // undefined.
  return cards.map((card) => ({ ...card, fallbackImageKey: picks.get(card.id)?.key }));
}

export function buildWorldCupModeFeed(input: WorldCupModeFeedInput): WorldCupModeFeed {
  const { hub, preferences, cityKey, cityName, now = currentDate() } = input;
  const { events, hubCacheRows, socialSignals } = hub;
  // Stored places stand before the candidates, so a stored place is the one kept when a
  // candidate's row has the same id.
  const places = uniqueBy(
    [...hub.places, ...hub.candidates.map(watchPartyCandidateToBrowseRow)],
    ({ id }) => id,
  );
  const nearby = filterNearMetroEvents(events, cityKey, cityName);

  // The nearby events are passed here, so watchPartyCount tells how many parties are near the
  // shown city, even for a match that is played elsewhere.
  const matchday = enrichMatchSummaries(getMatchdayMatches(now, hub.matches), nearby, { hubCacheRows, now });
  const matches = sortMatchSummariesByTeamPreference(matchday, preferences, cityKey);
  const summary = getWorldCupHomeSummary({
    events,
    places,
    hubCacheRows,
    preferences,
    matches,
    cityKey,
    cityName,
    now,
  });

  const toEventCards = (list: readonly DiscoveryEvent[]) =>
    list.map((event) => eventToWorldCupEventCard(event, now)).filter(isPresent);
  // Filtering comes before uniqueBy; otherwise a card that can't be rendered could push out a good
  // one with the same id.
  const toSection = (cards: readonly WorldCupCard[]) =>
    withDistinctPictures(uniqueBy(filterRenderableWorldCupCards(cards), ({ id }) => id));
  // Sorting comes first, so that of two cards with the same id the better placed one stays.
  const byTeam = (cards: readonly WorldCupCard[]) =>
    toSection(sortWorldCupCardsByTeamPreference(cards, preferences));

  const fanZonePlaces = summary.officialFanZonePlaces.map((place) =>
    watchPlaceToWorldCupPlaceCard(place, nearby),
  );
  // The hottest scenes skip byTeam because rankHotSceneCards already weighs the preferences, and
  // another sort would disturb its order. Official fan zones join three sources, events, places
  // and listed zones, before they are sorted together.
  return {
    sections: {
      fan_events: byTeam(toEventCards(summary.fanEvents)),
      official_fan_zones: byTeam([
        ...toEventCards(summary.officialFanZoneEvents),
        ...fanZonePlaces.filter(isPresent),
        ...summary.officialFanZones.map(officialFanZoneToWorldCupCard),
      ]),
      hottest_scenes: toSection(
        rankHotSceneCards(toEventCards(nearby), preferences, {
          hubCacheRows,
          socialSignals,
          cityKey,
          cityName,
        }),
      ),
      live_supporter_scenes: byTeam(toEventCards(summary.liveSupporterEvents)),
    },
    summary,
    matches,
  };
}
