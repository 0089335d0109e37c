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
import type { DiscoveryRankingReason } from '@/domain/ranking/taste/fanReasons';
import type { WorldCupMatch } from '@/domain/sports/worldCup/matches';
import { detectTeamsInEvent } from '@/domain/sports/worldCup/teamDetection';
import { resolveTeamCodeForLabel } from '@/domain/sports/worldCup/teams';
import { findEventsForWorldCupMatch } from '@/domain/sports/worldCup/teamScenes';

import { eventToWorldCupEventCard, watchPlaceToWorldCupPlaceCard } from './buildCards';
import {
  type GatheringItem,
  type GatheringSourceType,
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

function toItem(
  card: WorldCupCard | null,
  sourceType: GatheringSourceType,
  facts: { rankingReason: DiscoveryRankingReason; isVerified: boolean; sourceId: string; teamCode?: string },
): GatheringItem | null {
  if (!card) return null;
  const { sourceId, ...shown } = facts;
  const { title, subtitle, cityName } = card;
  return { id: `${sourceType}_${sourceId}`, sourceType, title, subtitle, cityName, card, ...shown };
}

const isVerifiedPlace = ({ verification }: WatchPlace) =>
  verification === 'verified' || verification === 'partner';

function findPlacesToWatch(input: WhereToWatchInput): Finds {
  const { events, places = [], teamBars = [], candidates = [], preferences, cityKey, match, now } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const nearbyEvents = filterNearMetroEvents(events, cityKey);
  const watchParties = nearbyEvents.filter((event) => isWatchPartyEvent(event));

  const toParty = (event: DiscoveryEvent) => {
    const [teamCode] = detectTeamsInEvent(event);
    const isFollowed = teamCode !== undefined && followed.includes(teamCode);
    const rankingReason =
      teamCode && teamCode === primary ? 'primary_team' : isFollowed ? 'followed_team' : 'nearby_real_event';
    const facts = { rankingReason, isVerified: event.venue.verified, sourceId: event.id, teamCode } as const;
    return toItem(eventToWorldCupEventCard(event, now), 'event', facts);
  };
  const toSpot =
    (rankingReason: DiscoveryRankingReason, sourceType: GatheringSourceType = 'watch_place') =>
    (place: WatchPlace) => {
      const card = watchPlaceToWorldCupPlaceCard(place, events, { relaxed: true });
      const teamCode = resolveTeamOfPlace(place);
      return toItem(card, sourceType, {
        rankingReason,
        isVerified: isVerifiedPlace(place),
        sourceId: place.id,
        teamCode,
      });
    };
  const asOfficial = (card: WorldCupCard | null) =>
    card && {
      ...card,
      energyLabel: t('whereToWatch.official'),
      reasonText: t('whereToWatch.publicViewing'),
    };

  const parties = (match ? findEventsForWorldCupMatch(match, watchParties) : watchParties)
    .map(toParty)
    .filter(isPresent);

  const hostKey = match?.hostCityKey ?? cityKey;
  const hostEvents = filterNearMetroEvents(events, hostKey);
  const hostPlaces = filterNearMetroPlaces(places, hostKey);
  const official = { rankingReason: 'nearby_real_event', isVerified: true } as const;
  const isPartyOfOwnTeam = (event: DiscoveryEvent) =>
    detectTeamsInEvent(event).some((code) => code === primary || followed.includes(code));

  const tiers = [
    candidates
      .filter((candidate) => isCandidateInRegion(candidate, cityKey))
      .map(watchPartyCandidateToBrowseRow)
      .map(toSpot('nearby_real_event', 'watch_party_candidate')),
    watchParties.filter(isPartyOfOwnTeam).map(toParty),
    filterLaunchQualityWatchPlaces(hostPlaces).map(toSpot('city_context')),
    hostEvents
      .filter((event) => isOfficialFanZoneEvent(event))
      .map((event) =>
        toItem(asOfficial(eventToWorldCupEventCard(event, now)), 'fan_zone', {
          ...official,
          sourceId: event.id,
        }),
      ),
    hostPlaces
      .filter((place) => isOfficialFanZonePlaceRow(place, hostEvents))
      .map((place) => {
        const card = asOfficial(watchPlaceToWorldCupPlaceCard(place, hostEvents, { relaxed: true }));
        return toItem(card, 'fan_zone', {
          ...official,
          isVerified: isVerifiedPlace(place),
          sourceId: place.id,
        });
      }),
    filterLaunchQualityWatchPlaces(filterNearMetroPlaces(places, cityKey)).map(toSpot('nearby_real_event')),
    teamBars.map(toSpot('nearby_real_event', 'team_bar')),
    filterLaunchQualityWatchPlaces(places).map(toSpot('global_trending')),
  ];
  const partyIds = new Set(parties.map(({ id }) => id));
  const fallbacks = tiers.flat().filter(isPresent);
  return {
    parties: uniqueBy(parties, ({ id }) => id),
    fallbacks: uniqueBy(fallbacks, ({ id }) => id).filter(({ id }) => !partyIds.has(id)),
  };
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
      body: t('whereToWatch.matchBody', { match: match.matchupLabel }),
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
