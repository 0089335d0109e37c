import { t } from '@i18n/i18n';

import { isPresent, sortByDescending, uniqueBy } from '@/core/values/lists';
import { isOfficialFanZoneEvent, isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import {
  filterNearMetroEvents,
  filterNearMetroPlaces,
  isOfficialFanZonePlaceRow,
} from '@/domain/events/categories/placePredicates';
import {
  isUpcomingWeekWatchPartyEvent,
  isWatchPartyTonightWindow,
} from '@/domain/events/categories/timePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterLaunchQualityWatchPlaces } from '@/domain/places/placeRelevance';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { localizeMatchup } from '@/domain/sports/worldCup/localizedTeamNames';
import type { WorldCupMatch } from '@/domain/sports/worldCup/matches';
import { detectTeamsInEvent } from '@/domain/sports/worldCup/teamDetection';
import { resolveTeamCodeForLabel } from '@/domain/sports/worldCup/teams';
import { findEventsForWorldCupMatch } from '@/domain/sports/worldCup/teamScenes';

import { eventToWorldCupEventCard, watchPlaceToWorldCupPlaceCard } from './buildCards';
import {
  type GatheringItem,
  resolveTeamOfPlace,
  scoreGatheringItemForYou,
  type WorldCupGatheringTab,
} from './gatheringItem';
import { splitTeamPreferenceCodes, type WorldCupTeamPreferenceInput } from './teamPreferences';
import {
  isCandidateInRegion,
  type WatchPartyCandidate,
  watchPartyCandidateToBrowseRow,
} from './watchPartyCandidates';
import type { WorldCupCard } from './worldCupCard';

export const WORLD_CUP_WATCH_PARTIES_TABS = ['tonight', 'for_you', 'my_teams', 'nearby', 'upcoming'] as const;
export type WorldCupWatchPartiesTab = (typeof WORLD_CUP_WATCH_PARTIES_TABS)[number];
export type WhereToWatchTab = Exclude<WorldCupGatheringTab, 'countries'> | WorldCupWatchPartiesTab;

export interface WhereToWatchInput {
  events: readonly DiscoveryEvent[];
  places?: readonly WatchPlace[];
  /** Bars with their labels. */
  teamBars?: readonly WatchPlace[];
  candidates?: readonly WatchPartyCandidate[];
  preferences: WorldCupTeamPreferenceInput;
  cityKey: string | null;
  /** Narrows the watch parties to those of one match. */
  match?: WorldCupMatch;
  now?: Date;
}

export interface Notice {
  title: string;
  body: string;
}

/** What one tab lists, and its words. */
export interface WhereToWatchList {
  items: GatheringItem[];
  /** Says that the tab has none of its own, and shows the next best. */
  fallbackBanner: Notice | null;
  /** For a tab without items. */
  emptyCopy: Notice;
}

interface Finds {
  /** Watch parties of the region and, where one is given, of the match. */
  parties: GatheringItem[];
  /** The next best, from other parties nearby to good places anywhere. */
  fallbacks: GatheringItem[];
}

type ItemFacts = Pick<GatheringItem, 'sourceType' | 'rankingReason' | 'isVerified' | 'teamCode'>;

function toItem(card: WorldCupCard | null, sourceId: string, facts: ItemFacts): GatheringItem | null {
  if (!card) return null;
  const { title, subtitle, cityName } = card;
  return { id: `${facts.sourceType}_${sourceId}`, title, subtitle, cityName, card, ...facts };
}

function partyToItem(event: DiscoveryEvent, { preferences, now }: WhereToWatchInput): GatheringItem | null {
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const [teamCode] = detectTeamsInEvent(event);
  const isFollowed = teamCode !== undefined && followed.includes(teamCode);
  const ofOthers = isFollowed ? 'followed_team' : 'nearby_real_event';
  return toItem(eventToWorldCupEventCard(event, now), event.id, {
    sourceType: 'event',
    rankingReason: teamCode && teamCode === primary ? 'primary_team' : ofOthers,
    isVerified: event.venue.verified,
    teamCode,
  });
}

function placeToItem(
  place: WatchPlace,
  events: readonly DiscoveryEvent[],
  facts: Pick<ItemFacts, 'sourceType' | 'rankingReason'>,
): GatheringItem | null {
  return toItem(watchPlaceToWorldCupPlaceCard(place, events, { relaxed: true }), place.id, {
    ...facts,
    isVerified: place.verification === 'verified' || place.verification === 'partner',
    teamCode: resolveTeamOfPlace(place),
  });
}

/** The venue has no page yet, so the card itself says where it is. */
function candidateToItem(
  candidate: WatchPartyCandidate,
  events: readonly DiscoveryEvent[],
): GatheringItem | null {
  const item = placeToItem(watchPartyCandidateToBrowseRow(candidate), events, {
    sourceType: 'watch_party_candidate',
    rankingReason: 'nearby_real_event',
  });
  if (!item || !candidate.address) return item;
  const card = { ...item.card, reasonText: candidate.caption ?? undefined };
  return { ...item, subtitle: candidate.address, card };
}

function asFanZone(item: GatheringItem | null): GatheringItem | null {
  const labels = { energyLabel: t('whereToWatch.official'), reasonText: t('whereToWatch.publicViewing') };
  return item && { ...item, card: { ...item.card, ...labels } };
}

function listFanZones(input: WhereToWatchInput, hostPlaces: readonly WatchPlace[], hostKey: string | null) {
  const facts = { sourceType: 'fan_zone', rankingReason: 'nearby_real_event' } as const;
  const events = filterNearMetroEvents(input.events, hostKey);
  return [
    ...events
      .filter((event) => isOfficialFanZoneEvent(event))
      .map((event) =>
        toItem(eventToWorldCupEventCard(event, input.now), event.id, { ...facts, isVerified: true }),
      ),
    ...hostPlaces
      .filter((place) => isOfficialFanZonePlaceRow(place, events))
      .map((place) => placeToItem(place, events, facts)),
  ].map(asFanZone);
}

type Nearness = 'city_context' | 'nearby_real_event' | 'global_trending';

/** Each good place once: those of the match's host city, then those of the member's, then all others. */
function listSpots({ events, places = [], cityKey }: WhereToWatchInput, hostPlaces: readonly WatchPlace[]) {
  const inCity = new Set(filterNearMetroPlaces(places, cityKey));
  const inHostCity = new Set(hostPlaces);
  const spots: Record<Nearness, (GatheringItem | null)[]> = {
    city_context: [],
    nearby_real_event: [],
    global_trending: [],
  };
  for (const place of filterLaunchQualityWatchPlaces(places)) {
    const elsewhere = inCity.has(place) ? 'nearby_real_event' : 'global_trending';
    const rankingReason = inHostCity.has(place) ? 'city_context' : elsewhere;
    spots[rankingReason].push(placeToItem(place, events, { sourceType: 'watch_place', rankingReason }));
  }
  return spots;
}

function findPlacesToWatch(input: WhereToWatchInput): Finds {
  const { events, places = [], teamBars = [], candidates = [], preferences, cityKey, match } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const watchParties = filterNearMetroEvents(events, cityKey).filter((event) => isWatchPartyEvent(event));
  const toParty = (event: DiscoveryEvent) => partyToItem(event, input);
  const toTeamBar = (place: WatchPlace) =>
    placeToItem(place, events, { sourceType: 'team_bar', rankingReason: 'nearby_real_event' });
  const isOfOwnTeam = (event: DiscoveryEvent) =>
    detectTeamsInEvent(event).some((code) => code === primary || followed.includes(code));

  const ofMatch = match ? findEventsForWorldCupMatch(match, watchParties) : watchParties;
  const parties = uniqueBy(ofMatch.map(toParty).filter(isPresent), ({ id }) => id);

  const hostKey = match?.hostCityKey ?? cityKey;
  const hostPlaces = filterNearMetroPlaces(places, hostKey);
  const spots = listSpots(input, hostPlaces);
  const fallbacks = [
    ...candidates
      .filter((candidate) => isCandidateInRegion(candidate, cityKey))
      .map((candidate) => candidateToItem(candidate, events)),
    ...watchParties.filter(isOfOwnTeam).map(toParty),
    ...spots.city_context,
    ...listFanZones(input, hostPlaces, hostKey),
    ...spots.nearby_real_event,
    ...teamBars.map(toTeamBar),
    ...spots.global_trending,
  ].filter(isPresent);
  // What is a party is not repeated below.
  const nextBest = uniqueBy([...parties, ...fallbacks], ({ id }) => id).slice(parties.length);
  return { parties, fallbacks: nextBest };
}

const isPlace = ({ sourceType }: GatheringItem) => sourceType !== 'event' && sourceType !== 'country_hub';
const firstFilled = (...lists: GatheringItem[][]) => lists.find((list) => list.length > 0) ?? [];

/** The tab's own watch parties, and what it shows with or without them. */
function listTab(tab: WhereToWatchTab, { parties, fallbacks }: Finds, input: WhereToWatchInput) {
  const { preferences, now = new Date() } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const isOwn = ({ teamCode }: GatheringItem) =>
    teamCode !== undefined && (teamCode === primary || followed.includes(teamCode));
  const isTonight = ({ card }: GatheringItem) =>
    card.event !== undefined && isWatchPartyTonightWindow(card.event, now);
  const isThisWeek = (item: GatheringItem) =>
    item.card.event !== undefined && isUpcomingWeekWatchPartyEvent(item.card.event, now) && !isTonight(item);
  const everything = [...parties, ...fallbacks];
  const places = fallbacks.filter(isPlace);

  switch (tab) {
    case 'tonight': {
      const own = parties.filter(isTonight);
      return { own, items: firstFilled(own, places, fallbacks) };
    }
    case 'upcoming': {
      const own = parties.filter(isThisWeek);
      return { own, items: firstFilled(own, places, fallbacks) };
    }
    case 'my_teams': {
      const own = parties.filter(isOwn);
      return { own, items: firstFilled(own, fallbacks.filter(isOwn), fallbacks) };
    }
    case 'watch_parties':
      return { own: parties, items: firstFilled(parties, fallbacks) };
    case 'fan_zones':
    case 'team_bars': {
      const kind = tab === 'fan_zones' ? 'fan_zone' : 'team_bar';
      const own = fallbacks.filter(({ sourceType }) => sourceType === kind);
      return { own: firstFilled(own, parties), items: firstFilled(own, everything) };
    }
    case 'nearby':
      return { own: parties, items: everything };
    case 'for_you':
      return { own: parties, items: sortForYou(everything, preferences, now) };
  }
}

export function sortForYou(
  items: readonly GatheringItem[],
  preferences: WorldCupTeamPreferenceInput,
  now?: Date,
): GatheringItem[] {
  return sortByDescending(items, (item) => scoreGatheringItemForYou(item, preferences, now));
}

function resolveFallbackBanner(tab: WhereToWatchTab, hasTeams: boolean, match?: WorldCupMatch): Notice {
  if (match)
    return {
      title: t('whereToWatch.matchTitle'),
      body: t('whereToWatch.matchBody', { match: localizeMatchup(match) }),
    };
  switch (tab) {
    case 'my_teams':
      return hasTeams
        ? { title: t('whereToWatch.teamPartyTitle'), body: t('whereToWatch.fanGathering') }
        : { title: t('whereToWatch.pickTeams'), body: t('whereToWatch.pickTeamsBody') };
    case 'tonight':
      return { title: t('whereToWatch.tonightPartyTitle'), body: t('whereToWatch.tonightPartyBody') };
    case 'upcoming':
      return { title: t('whereToWatch.weekPartyTitle'), body: t('whereToWatch.likelyWatching') };
    default:
      return { title: t('whereToWatch.verifiedPartyTitle'), body: t('whereToWatch.likelyWatching') };
  }
}

const EMPTY_KEYS = {
  tonight: 'tonight',
  nearby: 'nearby',
  upcoming: 'week',
  watch_parties: 'party',
  fan_zones: 'fanZone',
  team_bars: 'teamBar',
} as const;

function resolveWhereToWatchEmptyCopy(tab: WhereToWatchTab, hasTeams: boolean): Notice {
  switch (tab) {
    case 'my_teams':
      return hasTeams
        ? { title: t('whereToWatch.teamEmptyTitle'), body: t('whereToWatch.teamEmptyBody') }
        : { title: t('whereToWatch.addTeams'), body: t('whereToWatch.primaryTeamBody') };
    case 'for_you':
      return {
        title: t('whereToWatch.preferencesEmptyTitle'),
        body: t(hasTeams ? 'whereToWatch.preferencesEmptyBody' : 'whereToWatch.primaryTeamSpots'),
      };
    default: {
      const key = EMPTY_KEYS[tab];
      return { title: t(`whereToWatch.${key}EmptyTitle`), body: t(`whereToWatch.${key}EmptyBody`) };
    }
  }
}

/**
 * Gathers the places to watch once, and answers the list of any tab. A tab without anything of its own shows the next
 * best, and says so.
 */
export function gatherWhereToWatch(input: WhereToWatchInput): (tab: WhereToWatchTab) => WhereToWatchList {
  const finds = findPlacesToWatch(input);
  const { primary, followed } = splitTeamPreferenceCodes(input.preferences);
  const hasTeams = primary !== null || followed.length > 0;
  return (tab) => {
    const { own, items } = listTab(tab, finds, input);
    const isNextBest = own.length === 0 && items.length > 0;
    return {
      items,
      fallbackBanner: isNextBest ? resolveFallbackBanner(tab, hasTeams, input.match) : null,
      emptyCopy: resolveWhereToWatchEmptyCopy(tab, hasTeams),
    };
  };
}

/** The watch parties of one match or, failing those, good places in its host city. */
export function listWhereToWatchMatch(
  match: WorldCupMatch,
  input: Pick<WhereToWatchInput, 'events' | 'places' | 'cityKey' | 'now'>,
): WhereToWatchList {
  const preferences = {
    primaryTeamCode: resolveTeamCodeForLabel(match.homeTeam),
    followedTeamCodes: [resolveTeamCodeForLabel(match.awayTeam)].filter(isPresent),
  };
  return gatherWhereToWatch({ ...input, match, preferences })('watch_parties');
}
