/*
 * Works out what a matchday module shows: the matches of the chosen teams, the next one with its
 * label, and the major event to promote. buildMatchdayEngineState drops blank teams, narrows the
 * campaign's matches to the rest, joins them to the given schedule and derives its flags from
 * these lists. The same `now` goes to the filter, the selection and the campaign choice, so that
 * they agree on the time. The visibility rule and the watch counts are separate steps that work on
 * what the caller passes in.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { currentDate, currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import { filterNearMetroEvents } from '@/domain/events/categories/placePredicates';
import { isLiveSupporterScene } from '@/domain/events/categories/timePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isWorldCupEntryPointsEnabled, WORLD_CUP_2026_CONFIG } from '@/domain/worldCup/tournament/campaign';
import type { WorldCupMatch } from '@/domain/worldCup/tournament/matches';

import type { NamedTeam } from './catalogs/proTeams';
import { getActiveMajorEvent } from './majorEvents/registry';
import { isYearRoundMatchdaySportContent } from './matchdayEvents';
import { formatNextUpLabel, isStillAhead, selectNextUpMatch } from './schedule/nextUp';
import { type ScheduleMatch, worldCupMatchToScheduleMatch } from './schedule/scheduleMatch';

export interface MatchdayCampaignModule {
  id: string;
  label: string;
  kind: 'major_event';
}

export interface MatchdayEngineState {
  nextUp: ScheduleMatch | null;
  nextUpLabel: string | null;
  hasSelectedTeams: boolean;
  hasScheduleInventory: boolean;
  campaignModule: MatchdayCampaignModule | null;
  /**
   * Holds the given schedule matches as they came, whatever their team or time. Only the
   * campaign's matches are filtered here.
   */
  teamMatches: ScheduleMatch[];
}

export interface MatchdayWatchInventory {
  whereToWatchCount: number;
  liveActivityCount: number;
}

/**
 * The World Cup goes first while its entry points are enabled. When they are not, the registry may
 * still name it as the active event, so the id is compared to keep it from coming back that way.
 */
export function resolveOptionalMatchdayCampaignModule(
  now: Instant = currentTime(),
): MatchdayCampaignModule | null {
  const { id } = WORLD_CUP_2026_CONFIG;
  if (isWorldCupEntryPointsEnabled(now)) return { id, label: 'World Cup 2026', kind: 'major_event' };
  const event = getActiveMajorEvent(now);
  return event && event.id !== id ? { id: event.id, label: event.displayName, kind: 'major_event' } : null;
}

function listCampaignMatches(
  teams: readonly NamedTeam[],
  matches: readonly WorldCupMatch[],
  now: Instant,
): ScheduleMatch[] {
  const labels = teams.map(({ label }) => label.trim().toLowerCase());
  return matches
    .filter((match) => {
      const text = `${match.homeTeam} ${match.awayTeam} ${match.matchupLabel}`.toLowerCase();
      return labels.some((label) => text.includes(label));
    })
    .map((match) => worldCupMatchToScheduleMatch(match))
    .filter((match) => isStillAhead(match, now));
}

export function buildMatchdayEngineState(input: {
  teams: readonly NamedTeam[];
  scheduleMatches?: readonly ScheduleMatch[];
  /** The World Cup's matches, while its campaign is on. */
  campaignMatches?: readonly WorldCupMatch[];
  now?: Instant;
}): MatchdayEngineState {
  const { scheduleMatches = [], now = currentTime() } = input;
  // Has to run before listCampaignMatches: an empty label is part of every text, so it would let
  // all the campaign's matches through.
  const teams = input.teams.filter(({ code, label }) => code.trim() && label.trim());
  const campaignMatches = listCampaignMatches(teams, input.campaignMatches ?? [], now);
  // A match that is in both the schedule and the campaign counts once, by its id.
  const teamMatches = uniqueBy([...scheduleMatches, ...campaignMatches], (match) => match.id);
  const nextUp = selectNextUpMatch(teamMatches, teams, now);
  return {
    nextUp,
    nextUpLabel: formatNextUpLabel(nextUp),
    hasSelectedTeams: teams.length > 0,
    hasScheduleInventory: teamMatches.length > 0,
    campaignModule: resolveOptionalMatchdayCampaignModule(now),
    teamMatches,
  };
}

/**
 * Without teams the module stays hidden. With teams it shows, unless `showWithTeamsOnly` is
 * exactly false, which also asks for an upcoming match; undefined counts as true.
 */
export function resolveMatchdayHomeModuleVisible(input: {
  hasSelectedTeams: boolean;
  showWithTeamsOnly?: boolean;
  hasUpcomingMatch: boolean;
}): boolean {
  return input.hasSelectedTeams && (input.showWithTeamsOnly !== false || input.hasUpcomingMatch);
}

/**
 * The two counts overlap: a nearby watch party that is live adds one to each, so their sum is not
 * a number of events.
 */
export function countMatchdayWatchInventory(input: {
  events: readonly DiscoveryEvent[];
  cityKey: MaybeText;
  cityName: MaybeText;
  now?: Date;
}): MatchdayWatchInventory {
  const { events, cityKey, cityName, now = currentDate() } = input;
  const nearby = filterNearMetroEvents(events, cityKey, cityName);
  return {
    whereToWatchCount: nearby.filter((event) => isWatchPartyEvent(event)).length,
    liveActivityCount: nearby.filter(
      (event) =>
        isLiveSupporterScene(event, now) &&
        (isWatchPartyEvent(event) || isYearRoundMatchdaySportContent(event)),
    ).length,
  };
}
