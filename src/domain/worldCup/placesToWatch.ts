/*
 * Answers where to watch: the watch parties for a match, or those near the city if no match is
 * given, plus a list of the next best options. Events, places, team bars and candidates all become
 * GatheringItems through toItem, which gives null when no card can be built. findPlacesToWatch
 * joins the lists, then removes the nulls and the repeated ids. Nothing is sorted afterwards, so
 * the order in which the lists are joined is the ranking.
 */
import { t } from '@i18n/i18n';

import { isPresent, uniqueBy } from '@/core/values/lists';
import { isOfficialFanZoneEvent, isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import {
  filterNearMetroEvents,
  filterNearMetroPlaces,
  isOfficialFanZonePlaceRow,
} from '@/domain/events/categories/placePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterLaunchQualityWatchPlaces } from '@/domain/places/placeRelevance';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { eventToWorldCupEventCard, watchPlaceToWorldCupPlaceCard } from './buildCards';
import { type GatheringItem, resolveTeamOfPlace } from './gatheringItem';
import { splitTeamPreferenceCodes, type WorldCupTeamPreferenceInput } from './teamPreferences';
import type { WorldCupMatch } from './tournament/matches';
import { detectTeamsInEvent } from './tournament/teamDetection';
import { findEventsForWorldCupMatch } from './tournament/teamScenes';
import {
  isCandidateInRegion,
  type WatchPartyCandidate,
  watchPartyCandidateToBrowseRow,
} from './watchPartyCandidates';
import type { WorldCupCard } from './worldCupCard';

export interface WhereToWatchInput {
  events: readonly DiscoveryEvent[];
  places?: readonly WatchPlace[];
  /** Bars with labels, such as the country whose fans meet there. */
  teamBars?: readonly WatchPlace[];
  candidates?: readonly WatchPartyCandidate[];
  preferences: WorldCupTeamPreferenceInput;
  cityKey: string | null;
  /**
   * With a match, its host city decides the fan zones and the city_context places. Parties and
   * candidates still go by cityKey, the user's city.
   */
  match?: WorldCupMatch;
  now?: Date;
}

/**
 * Ids are unique within each list, and no id is in both.
 */
export interface Finds {
  parties: GatheringItem[];
  /** The next best options. Recommended venues nearby come first, and good places anywhere come last. */
  fallbacks: GatheringItem[];
}

type ItemFacts = Pick<GatheringItem, 'sourceType' | 'rankingReason' | 'isVerified' | 'teamCode'>;

/**
 * The source type in the id keeps different kinds apart: event 7 becomes "event_7" and place 7
 * becomes "watch_place_7". Callers may pass the null on, as findPlacesToWatch filters it out at
 * the end.
 */
function toItem(card: WorldCupCard | null, sourceId: string, facts: ItemFacts): GatheringItem | null {
  if (!card) return null;
  const { title, subtitle, cityName } = card;
  return { id: `${facts.sourceType}_${sourceId}`, title, subtitle, cityName, card, ...facts };
}

/**
 * The first detected team alone decides teamCode and the reason. With primary team A and followed
 * team B, an event that yields B and then A is marked "followed_team".
 */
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
  // Partners count as verified too.
  return toItem(watchPlaceToWorldCupPlaceCard(place, events, { relaxed: true }), place.id, {
    ...facts,
    isVerified: place.verification === 'verified' || place.verification === 'partner',
    teamCode: resolveTeamOfPlace(place),
  });
}

/** The venue has no page yet, so the card itself shows the address. */
function candidateToItem(
  candidate: WatchPartyCandidate,
  events: readonly DiscoveryEvent[],
): GatheringItem | null {
  // The candidate takes the same path as a stored place, so both get their card and team in the
  // same way.
  const item = placeToItem(watchPartyCandidateToBrowseRow(candidate), events, {
    sourceType: 'watch_party_candidate',
    rankingReason: 'nearby_real_event',
  });
  // Without an address the item stays as it is, and the caption isn't used.
  if (!item || !candidate.address) return item;
  // A null caption clears the card's reasonText, since the spread would otherwise keep the old
  // one.
  const card = { ...item.card, reasonText: candidate.caption ?? undefined };
  return { ...item, subtitle: candidate.address, card };
}

function asFanZone(item: GatheringItem | null): GatheringItem | null {
  // These labels are spread last and so replace the card's own energy label and reason.
  const labels = { energyLabel: t('whereToWatch.official'), reasonText: t('whereToWatch.publicViewing') };
  return item && { ...item, card: { ...item.card, ...labels } };
}

/**
 * The events are narrowed to the host city first, and the same narrowed list helps to judge
 * whether a place is an official fan zone. Events found here are marked verified outright, while
 * places go by their own verification.
 */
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

/**
 * These values serve both as the keys of the groups in listSpots and as the rankingReason of the
 * items in them.
 */
type Nearness = 'city_context' | 'nearby_real_event' | 'global_trending';

function listSpots({ events, places = [], cityKey }: WhereToWatchInput, hostPlaces: readonly WatchPlace[]) {
  // The sets compare objects by identity. This works as long as the filters hand back the same
  // place objects, and hostPlaces was taken from the same places list.
  const inCity = new Set(filterNearMetroPlaces(places, cityKey));
  const inHostCity = new Set(hostPlaces);
  const spots: Record<Nearness, (GatheringItem | null)[]> = {
    city_context: [],
    nearby_real_event: [],
    global_trending: [],
  };
  for (const place of filterLaunchQualityWatchPlaces(places)) {
    const elsewhere = inCity.has(place) ? 'nearby_real_event' : 'global_trending';
    // Each place lands in one group, and the host city is tested before the user's city. Without a
    // match both cities are the same, so nearby places all go to city_context and the
    // nearby_real_event group stays empty.
    const rankingReason = inHostCity.has(place) ? 'city_context' : elsewhere;
    spots[rankingReason].push(placeToItem(place, events, { sourceType: 'watch_place', rankingReason }));
  }
  return spots;
}

export function findPlacesToWatch(input: WhereToWatchInput): Finds {
  const { events, places = [], teamBars = [], candidates = [], preferences, cityKey, match } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const watchParties = filterNearMetroEvents(events, cityKey).filter((event) => isWatchPartyEvent(event));
  const toParty = (event: DiscoveryEvent) => partyToItem(event, input);
  const toTeamBar = (place: WatchPlace) =>
    placeToItem(place, events, { sourceType: 'team_bar', rankingReason: 'nearby_real_event' });
  // Looks at all detected teams, unlike partyToItem, which goes by the first one.
  const isOfOwnTeam = (event: DiscoveryEvent) =>
    detectTeamsInEvent(event).some((code) => code === primary || followed.includes(code));

  // Searches the parties near the user. For a match in Dallas and a user in Boston, these are
  // parties around Boston that show the match.
  const ofMatch = match ? findEventsForWorldCupMatch(match, watchParties) : watchParties;
  const parties = uniqueBy(ofMatch.map(toParty).filter(isPresent), ({ id }) => id);

  // In the same example this is Dallas, so the fan zones and city_context places come from there.
  // Without a match it is the user's city.
  const hostKey = match?.hostCityKey ?? cityKey;
  const hostPlaces = filterNearMetroPlaces(places, hostKey);
  const spots = listSpots(input, hostPlaces);
  // The order here is the ranking. The user's own team's parties matter when a match is given, as
  // they may be for other matches; without a match they are already in parties and drop out below.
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
  // Don't list a party again as a fallback.
  const nextBest = uniqueBy([...parties, ...fallbacks], ({ id }) => id).slice(parties.length);
  // The parties are already unique and go in first, so the slice cuts off exactly them. With 2
  // parties and 5 fallbacks, one of them a repeat, 6 items remain and nextBest has 4.
  return { parties, fallbacks: nextBest };
}
