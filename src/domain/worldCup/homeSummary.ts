/*
 * Gathers the World Cup data for the home screen: fan zones, live and fan events, counts, and a
 * few lines of text for the user's teams. Events and places are first narrowed to the metro area,
 * and the lists and counts are taken from those narrowed sets. The counts must exist before the
 * text is built, because several lines quote them or depend on them being above zero. Each helper
 * for the text returns an array, which is empty when it has nothing to say, so the results can be
 * joined in order of priority.
 */
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { unique } from '@/core/values/lists';
import {
  isActiveOfficialFanZoneSnapshot,
  isFanEventCategory,
  isOfficialFanZoneEvent,
  isWatchPartyEvent,
  officialFanZoneVenueKey,
} from '@/domain/events/categories/fanEventPredicates';
import {
  filterNearMetroEvents,
  filterNearMetroPlaces,
  isOfficialFanZonePlaceRow,
  isWatchPartyPlace,
} from '@/domain/events/categories/placePredicates';
import {
  isLaterToday,
  isLiveSupporterScene,
  isTonightEvent,
} from '@/domain/events/categories/timePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { isEventAtPlace } from '@/domain/places/placeRelevance';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { isBackedHubRow, type WorldCupHubCacheRow } from './hubCacheRow';
import type { WorldCupMatchSummary } from './matchSummaries';
import { splitTeamPreferenceCodes, type WorldCupTeamPreferenceInput } from './teamPreferences';
import { resolveWorldCupCityDisplayName } from './tournament/cityPulse';
import { localizeTeamName } from './tournament/localizedTeamNames';
import { detectTeamsInEvent } from './tournament/teamDetection';
import { getWorldCupTeamByCode } from './tournament/teams';
import { getWorldCupOfficialFanZonesByCity, type WorldCupFanZone } from './tournament/venues';

interface WorldCupHomeCounts {
  liveNowCount: number;
  watchPartyCount: number;
  watchPartiesTonight: number;
  officialFanZoneCount: number;
  /** The number of different teams in the events near `cityKey`. */
  supporterSceneCount: number;
}

interface WorldCupHomeSummaryInput {
  events: readonly DiscoveryEvent[];
  places: readonly WatchPlace[];
  hubCacheRows: readonly WorldCupHubCacheRow[];
  preferences: WorldCupTeamPreferenceInput;
  /** The matches of the current or next matchday. */
  matches: readonly WorldCupMatchSummary[];
  cityKey: string | null;
  cityName: string | null;
  now: Date;
}

export interface WorldCupHomeSummary {
  officialFanZoneEvents: DiscoveryEvent[];
  officialFanZonePlaces: WatchPlace[];
  /** The host city's fan zones that aren't already in its events and places. */
  officialFanZones: WorldCupFanZone[];
  liveSupporterEvents: DiscoveryEvent[];
  fanEvents: DiscoveryEvent[];
  counts: WorldCupHomeCounts;
  personalizedLiveBullets: string[];
}

const MAX_BULLETS = 4;

function listOtherFanZones(
  cityKey: string | null,
  events: readonly DiscoveryEvent[],
  places: readonly WatchPlace[],
  now: Date,
): WorldCupFanZone[] {
  // The day is taken in the city's time zone, so a zone doesn't disappear early or late for a user
  // elsewhere. A zone whose `lastDay` is today still counts.
  const today = getCalendarDayKey(now, resolveDiscoveryCityTimezone(cityKey));
  const names = [
    ...events.flatMap(({ title, venue }) => [title, venue.name]),
    ...places.map(({ name }) => name),
  ];
  // Event titles, venue names and place names go through the same key function as the zones, so
  // the comparison is between normalized names.
  const known = new Set(names.map(officialFanZoneVenueKey));
  return getWorldCupOfficialFanZonesByCity(cityKey ?? '').filter((zone) => {
    const key = officialFanZoneVenueKey(zone.venueName);
    if (known.has(key) || zone.lastDay < today || !isActiveOfficialFanZoneSnapshot(zone)) return false;
    // Adding the key while filtering means that two zones with the same venue key are listed once.
    known.add(key);
    return true;
  });
}

export function getWorldCupHomeSummary(input: WorldCupHomeSummaryInput): WorldCupHomeSummary {
  const { cityKey, cityName, now } = input;
  const events = filterNearMetroEvents(input.events, cityKey, cityName);
  const places = filterNearMetroPlaces(input.places, cityKey);

  const watchPartyEvents = events.filter((event) => isWatchPartyEvent(event));
  const watchPartyPlaces = places.filter((place) => isWatchPartyPlace(place, events));
  const partiesTonight = watchPartyEvents.filter((event) => isTonightEvent(event, now));
  const officialFanZoneEvents = events.filter((event) => isOfficialFanZoneEvent(event));
  const officialFanZonePlaces = places.filter((place) => isOfficialFanZonePlaceRow(place, events));
  const officialFanZones = listOtherFanZones(cityKey, officialFanZoneEvents, officialFanZonePlaces, now);
  const liveSupporterEvents = events.filter((event) => isLiveSupporterScene(event, now));

  // A watch party place counts towards tonight only when one of tonight's party events is held
  // there.
  const counts = {
    liveNowCount: liveSupporterEvents.length,
    watchPartyCount: watchPartyEvents.length + watchPartyPlaces.length,
    watchPartiesTonight:
      partiesTonight.length +
      watchPartyPlaces.filter(({ id }) => partiesTonight.some((event) => isEventAtPlace(event, id))).length,
    officialFanZoneCount:
      officialFanZoneEvents.length + officialFanZonePlaces.length + officialFanZones.length,
    supporterSceneCount: unique(events.flatMap(detectTeamsInEvent)).length,
  };
  // In the last property, `events` and `counts` come after the spread so that the narrowed events
  // replace the caller's full list.
  return {
    officialFanZoneEvents,
    officialFanZonePlaces,
    officialFanZones,
    liveSupporterEvents,
    fanEvents: events.filter(isFanEventCategory),
    counts,
    personalizedLiveBullets: buildPersonalizedLiveBullets({ ...input, events, counts }),
  };
}

/**
 * `events` holds only those in the metro area here, while `places`, `matches` and `hubCacheRows`
 * are as the caller passed them.
 */
type BulletInput = WorldCupHomeSummaryInput & { counts: WorldCupHomeCounts };

/**
 * A blank city name falls back to the name for the city key, and then to a general phrase, so the
 * text always has a place to mention.
 */
function nameMetro({ cityKey, cityName }: BulletInput): string {
  const name = trimToNull(cityName) ?? resolveWorldCupCityDisplayName(cityKey);
  return name ? localizeStoredCityName(name, cityKey) : t('worldCup.alerts.yourArea');
}

const isAboutTeam = (event: DiscoveryEvent, codes: readonly string[]) =>
  detectTeamsInEvent(event).some((code) => codes.includes(code));

/**
 * Covers events that are live now as well as those still to come today.
 */
const isToday = (event: DiscoveryEvent, now: Date) =>
  isLiveSupporterScene(event, now) || isLaterToday(event, now);

/**
 * The count covers all of the team's gatherings today, but the venue is that of the first one in
 * list order, not the busiest.
 */
function describeGatherings({ events, now }: BulletInput, team: string, metro: string): string[] {
  const label = getWorldCupTeamByCode(team)?.label;
  const gatherings = events.filter((event) => isAboutTeam(event, [team]) && isToday(event, now));
  const [first] = gatherings;
  if (!first || !label) return [];
  const text = t('worldCup.alerts.gatherings', {
    count: gatherings.length,
    team: localizeTeamName(label),
    metro,
  });
  return [joinLine(text, trimToNull(first.venue.name))];
}

function listTeamAlerts(rows: readonly WorldCupHubCacheRow[], teams: readonly string[]): string[] {
  const labels = teams.flatMap((code) => getWorldCupTeamByCode(code)?.label.toLowerCase() ?? []);
  // A row with a team code must match one of the user's teams. Without a code, a link to an event
  // is enough; otherwise the row must be backed and its title must contain a team's label.
  const isAboutTeams = (row: WorldCupHubCacheRow, title: string) =>
    row.teamCode
      ? teams.includes(row.teamCode)
      : row.eventId !== null ||
        (isBackedHubRow(row) && labels.some((label) => title.toLowerCase().includes(label)));
  return rows.flatMap((row) =>
    row.section === 'hero_alert' && row.title && isAboutTeams(row, row.title) ? row.title : [],
  );
}

/**
 * The line promotes tonight's watch parties, so it is left out when there are none, even if a
 * match is live.
 */
function describeMatch({ matches, counts, now }: BulletInput, team: string | null): string[] {
  const today = getCalendarDayKey(now);
  const open = matches.filter(
    ({ matchStatus, kickoffIso }) =>
      matchStatus === 'live' ||
      (matchStatus === 'upcoming' && getCalendarDayKey(Date.parse(kickoffIso)) === today),
  );
  const label = getWorldCupTeamByCode(team ?? '')?.label ?? '';
  // The primary team's match comes first, and any other open match is the fallback. In that case
  // the text names the home team, as neither side equals `label`.
  const match = open.find(({ homeTeam, awayTeam }) => [homeTeam, awayTeam].includes(label)) ?? open[0];
  if (!match || counts.watchPartiesTonight === 0) return [];
  return [
    t(match.matchStatus === 'live' ? 'worldCup.alerts.playsNow' : 'worldCup.alerts.playsTonight', {
      count: counts.watchPartiesTonight,
      team: localizeTeamName(match.awayTeam === label ? match.awayTeam : match.homeTeam),
    }),
  ];
}

/**
 * Can return two lines: one for an open zone that concerns the user's teams, and one for the total
 * of official zones, whatever their teams.
 */
function describeFanZones(
  { events, counts, now }: BulletInput,
  teams: readonly string[],
  metro: string,
): string[] {
  const zone = events.find(
    (event) =>
      event.venue.name !== '' &&
      isOfficialFanZoneEvent(event) &&
      isToday(event, now) &&
      isAboutTeam(event, teams),
  );
  const count = counts.officialFanZoneCount;
  return [
    ...(zone ? [t('worldCup.alerts.fanZoneOpen', { venue: zone.venue.name, metro })] : []),
    ...(count > 0 ? [t('worldCup.alerts.publicViewing', { count, metro })] : []),
  ];
}

/**
 * Users without a primary or followed team get no lines at all, not even the general watch party
 * one.
 */
function buildPersonalizedLiveBullets(input: BulletInput): string[] {
  const { primary, followed } = splitTeamPreferenceCodes(input.preferences);
  const teams = [...(primary ? [primary] : []), ...followed];
  if (teams.length === 0) return [];

  const metro = nameMetro(input);
  const followedParties = input.events.filter(
    (event) => isWatchPartyEvent(event) && isTonightEvent(event, input.now) && isAboutTeam(event, followed),
  ).length;
  // The order sets the priority, because only `MAX_BULLETS` lines remain. One gathering line, one
  // for followed teams, two alerts and one fan zone line make five, so the fan zone line is
  // dropped. The match line appears only when the followed teams have no party tonight, so the two
  // don't compete.
  const bullets = [
    ...(primary ? describeGatherings(input, primary, metro) : []),
    ...(followedParties > 0 ? [t('worldCup.alerts.followedTonight', { count: followedParties, metro })] : []),
    ...listTeamAlerts(input.hubCacheRows, teams),
    ...(followedParties > 0 ? [] : describeMatch(input, primary)),
    ...describeFanZones(input, teams, metro),
  ];
  const { watchPartyCount } = input.counts;
  // The general count is a last resort for users whose teams produced nothing.
  if (bullets.length === 0 && watchPartyCount > 0)
    bullets.push(t('worldCup.alerts.watchParties', { count: watchPartyCount, metro }));
  // Repeated lines are removed before the cut, so that they don't take the place of a different
  // one.
  return unique(bullets).slice(0, MAX_BULLETS);
}
