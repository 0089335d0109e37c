/*
 * Finds the events and places to show for a match or for a team's fans. The event searches start
 * from one pool: main-feed events that are relevant to the World Cup. A team's events in turn
 * decide which places belong to its scene and how many people are counted there.
 */
import type { MaybeText } from '@/core/text/maybeText';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import {
  filterWorldCupWatchPlaces,
  isEventAtPlace,
  type RelevancePlace,
} from '@/domain/places/placeRelevance';
import { joinSignalText } from '@/domain/sports/relevanceInput';

import type { WorldCupMatch } from './matches';
import { getEventMatchId } from './matchIds';
import { toMatchingForm } from './matchingForm';
import { isWorldCupRelevantEvent } from './relevance';
import { detectTeamsInEvent } from './teamDetection';

type Events = readonly DiscoveryEvent[];
type ScenePlace = RelevancePlace & { cityKey?: MaybeText };

/**
 * Tested on the matching form, which is lower case. It stops a placeholder such as "TBD" from
 * being searched for as a team name.
 */
const UNDECIDED_SLOT = /tbd|quarterfinal|semifinal/;

function worldCupPool(events: Events): DiscoveryEvent[] {
  return filterMainFeedEvents(events).filter(isWorldCupRelevantEvent);
}

/**
 * A blank key means no filter. Otherwise the keys must be equal, so an item without a city is
 * dropped.
 */
function inCity<Item extends { cityKey?: MaybeText }>(items: Item[], cityKey: MaybeText): Item[] {
  const key = cityKey?.trim();
  return key ? items.filter((item) => item.cityKey === key) : items;
}

/**
 * Label and text get the same conversion, so case and punctuation don't matter. The label may also
 * be found inside a longer word.
 */
function namesTeam(event: DiscoveryEvent, label: string): boolean {
  const name = toMatchingForm(label);
  if (!name || UNDECIDED_SLOT.test(name)) return false;
  return toMatchingForm(joinSignalText(event.title, event.description, event.tags)).includes(name);
}

export function findEventsForWorldCupMatch(match: WorldCupMatch, events: Events): DiscoveryEvent[] {
  const pool = worldCupPool(events);
  const linked = pool.filter((event) => getEventMatchId(event) === match.id);
  // One linked event is enough to leave out those that merely name the teams. Knockout matches
  // stop here even without links, as they have no team names to search for.
  if (linked.length > 0 || match.status !== 'scheduled') return linked;
  return pool.filter((event) => namesTeam(event, match.homeTeam) && namesTeam(event, match.awayTeam));
}

export function findEventsForTeamScene(
  teamCode: string,
  events: Events,
  cityKey?: MaybeText,
): DiscoveryEvent[] {
  // Detected codes are canonical, so " mx " works here but an alias such as "ENG" finds nothing.
  const code = teamCode.trim().toUpperCase();
  return inCity(worldCupPool(events), cityKey).filter((event) => detectTeamsInEvent(event).includes(code));
}

export function findPlacesForTeamScene<Place extends ScenePlace>(
  teamCode: string,
  places: readonly Place[],
  events: Events,
  cityKey?: MaybeText,
): Place[] {
  const sceneEvents = findEventsForTeamScene(teamCode, events, cityKey);
  const hosts = places.filter((place) => sceneEvents.some((event) => isEventAtPlace(event, place.id)));
  // The city is checked again because a place has its own city key, apart from that of the event
  // it hosts.
  return inCity(filterWorldCupWatchPlaces(hosts, events), cityKey);
}

/**
 * Adds up both counts of each event. Missing and negative counts add 0, so 5 and -2 give 5.
 */
export function countTeamSceneActiveNow(teamCode: string, events: Events, cityKey?: MaybeText): number {
  return findEventsForTeamScene(teamCode, events, cityKey)
    .flatMap((event) => [event.hereNowCount, event.recentCheckinsCount])
    .reduce((total: number, count) => total + Math.max(count ?? 0, 0), 0);
}
