/*
 * Adds a live status, a watch-party count and a headline spot to each match, and puts the matches
 * in order for one user. enrichMatchSummaries has to run first, because sorting reads the
 * matchStatus and watchPartyCount that it fills in. Cached hub rows are a second source beside the
 * events: editors' titles go ahead of event titles, while row counts are used just where no event
 * was found.
 */
import { t } from '@i18n/i18n';

import { currentDate } from '@/core/time/clock';
import { sortByDescending } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { resolveWorldCupDisplayTitle } from './buildCards';
import { getMatchHeat, pickHottestEvent } from './countryHubs';
import type { WorldCupHubCacheRow } from './hubCacheRow';
import {
  resolvePrimaryTeamGroupCodes,
  splitTeamPreferenceCodes,
  type WorldCupTeamPreferenceInput,
} from './teamPreferences';
import { localizeTeamName } from './tournament/localizedTeamNames';
import {
  resolveWorldCupMatchStatus,
  type WorldCupMatch,
  type WorldCupMatchStatus,
} from './tournament/matches';
import { detectTeamsInEvent } from './tournament/teamDetection';
import { getWorldCupTeamByCode } from './tournament/teams';
import { findEventsForWorldCupMatch } from './tournament/teamScenes';

export interface WorldCupMatchSummary extends WorldCupMatch {
  matchStatus: WorldCupMatchStatus;
  watchPartyCount: number;
  topSpot: string | null;
  trendingTeamLabel: string | null;
}

/** `events` are the events near the city that is shown. */
export function enrichMatchSummaries(
  matches: readonly WorldCupMatch[],
  events: readonly DiscoveryEvent[],
  {
    hubCacheRows = [],
    now = currentDate(),
  }: { hubCacheRows?: readonly WorldCupHubCacheRow[]; now?: Date } = {},
): WorldCupMatchSummary[] {
  return matches.map((match) => {
    const ofMatch = findEventsForWorldCupMatch(match, events);
    const rows = hubCacheRows.filter(
      ({ section, matchId }) => section === 'match_watch' && matchId === match.id,
    );
    // A missing score counts as 0. With no rows, topRow is undefined and the event supplies the
    // spot.
    const [topRow] = sortByDescending(rows, ({ score }) => score ?? 0);
    const topEvent = pickHottestEvent(ofMatch);
    // The label needs a hottest event with heat above 0 and a detected team that the lookup knows.
    // The first detected team is taken, so an event for two teams names one of them.
    const trending =
      topEvent && getMatchHeat(topEvent) > 0
        ? getWorldCupTeamByCode(detectTeamsInEvent(topEvent)[0] ?? '')
        : undefined;
    // The two counts aren't added up: 3 events and 5 rows give 3, while 0 events and 5 rows give
    // 5. A row's subtitle is the last choice for topSpot, after the row's title and the event's
    // title.
    return {
      ...match,
      matchStatus: resolveWorldCupMatchStatus(match, now),
      watchPartyCount: ofMatch.length || rows.length,
      topSpot:
        topRow?.title ?? (topEvent ? resolveWorldCupDisplayTitle(topEvent) : (topRow?.subtitle ?? null)),
      trendingTeamLabel: trending
        ? t('worldCup.fansTrending', { team: localizeTeamName(trending.label) })
        : null,
    };
  });
}

export function sortMatchSummariesByTeamPreference(
  summaries: readonly WorldCupMatchSummary[],
  preferences: WorldCupTeamPreferenceInput,
  cityKey: string | null,
): WorldCupMatchSummary[] {
  const { primary, followed, hasUserPrefs } = splitTeamPreferenceCodes(preferences);
  const plays = (codes: readonly (string | null)[]) => (match: WorldCupMatchSummary) =>
    codes.some((code) => {
      // Matches hold team names and not codes, so the code is first turned into the team's label.
      const label = code && getWorldCupTeamByCode(code)?.label;
      return label === match.homeTeam || label === match.awayTeam;
    });
  const isInCity = (match: WorldCupMatchSummary) => cityKey !== null && match.hostCityKey === cityKey;
  const isLive = (match: WorldCupMatchSummary) => match.matchStatus === 'live';
  const isUpcoming = (match: WorldCupMatchSummary) => match.matchStatus === 'upcoming';

  // The position in the list is the rank, and the first test that holds decides. A live match in
  // the user's city gets tier 3 with preferences, but tier 0 without them. A user who has chosen
  // only clubs gets the longer list too; the tests for primary and followed teams then match
  // nothing.
  const tiers = hasUserPrefs
    ? [
        plays([primary]),
        plays(followed),
        plays(resolvePrimaryTeamGroupCodes(primary)),
        isInCity,
        isLive,
        isUpcoming,
      ]
    : [isLive, isUpcoming, isInCity];
  const tierOf = (match: WorldCupMatchSummary) => {
    const tier = tiers.findIndex((holds) => holds(match));
    // Matches that pass no test go behind all tiers, with rank 6 or 3.
    return tier === -1 ? tiers.length : tier;
  };
  // The tier is negated because the sort is descending, so tier 0 comes first. Within a tier, more
  // watch parties go first.
  return sortByDescending(
    summaries,
    (match) => -tierOf(match),
    ({ watchPartyCount }) => watchPartyCount,
  );
}
