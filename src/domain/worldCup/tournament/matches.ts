/*
 * Builds the list of matches from the fixture rows when the module loads, then answers questions
 * about it by id, by start time and by matchday. Group-stage and knockout rows go through the same
 * slot builder and share one run of numbers, so a row's position decides its match id. New start
 * times don't touch these records: they give a new, sorted list, which a caller can pass to the
 * matchday lookup in place of the default one.
 */
import { trimToEmpty } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { getDateTimeFormat } from '@/core/time/formatters';
import { toIso, type Instant } from '@/core/time/instants';

import { GROUP_STAGE_ROWS, KNOCKOUT_ROWS } from './fixtureRows';
import { worldCupHostCityName, type WorldCupHostCityKey } from './hostCities';
import { getWorldCupTeamByCode } from './teams';

export interface WorldCupMatch {
  id: string;
  /** The match day as "YYYY-MM-DD". */
  date: string;
  /**
   * In Eastern time, like `date` and `timeDisplay`, and not in the venue's or the device's zone.
   */
  dateLabel: string;
  timeDisplay: string;
  kickoffIso: string;
  /**
   * Knockout matches are placeholders. The matchday lookup skips them, because it considers only
   * scheduled matches.
   */
  status: 'scheduled' | 'bracket_placeholder';
  stage: string;
  /** A team's label, or "TBD" if the team isn't decided yet. */
  homeTeam: string;
  awayTeam: string;
  matchupLabel: string;
  venueCity: string;
  hostCityKey: string;
}

export type WorldCupMatchStatus = 'upcoming' | 'live' | 'final';

const MATCH_MS = 2 * HOUR_MS;
const GROUP_STAGE = 'Group stage';
const UNDECIDED = 'TBD';
const EASTERN = 'America/New_York';
const DAY_FORMAT = getDateTimeFormat('en-US', {
  weekday: 'short',
  month: 'short',
  day: 'numeric',
  timeZone: EASTERN,
});
const TIME_FORMAT = getDateTimeFormat('en-US', { hour: 'numeric', minute: '2-digit', timeZone: EASTERN });

/**
 * Derives the four time fields from one instant, so they can't disagree after a move. A kickoff at
 * 2026-07-19T19:00Z gives the date "2026-07-19", the label "Sun, Jul 19" and the time "3:00 PM
 * ET".
 */
function describeKickoff(kickoff: Date) {
  return {
    date: getCalendarDayKey(kickoff, EASTERN),
    dateLabel: DAY_FORMAT.format(kickoff),
    timeDisplay: `${TIME_FORMAT.format(kickoff)} ET`,
    kickoffIso: toIso(kickoff),
  };
}

/**
 * `date` and `easternTime` are glued into an ISO string, so they must look like "2026-06-11" and
 * "15:00". Number 1 becomes "wc2026-001"; the padding keeps the ids equally long up to 999.
 */
function describeSlot(number: number, date: string, easternTime: string, hostCityKey: WorldCupHostCityKey) {
  return {
    id: `wc2026-${String(number).padStart(3, '0')}`,
    // The whole tournament is in daylight-saving time.
    ...describeKickoff(new Date(`${date}T${easternTime}:00-04:00`)),
    venueCity: worldCupHostCityName(hostCityKey),
    hostCityKey,
  };
}

export const worldCupGroupStageMatches2026: readonly WorldCupMatch[] = GROUP_STAGE_ROWS.map(
  ([date, time, city, homeCode, awayCode], index) => {
    // A code that isn't in the team table doesn't fail here but shows as "TBD".
    const homeTeam = getWorldCupTeamByCode(homeCode)?.label ?? UNDECIDED;
    const awayTeam = getWorldCupTeamByCode(awayCode)?.label ?? UNDECIDED;
    return {
      ...describeSlot(index + 1, date, time, city),
      status: 'scheduled',
      stage: GROUP_STAGE,
      homeTeam,
      awayTeam,
      matchupLabel: `${homeTeam} vs. ${awayTeam}`,
    };
  },
);

/**
 * The numbers go on where the group stage ends: after 72 group rows, the first knockout row is
 * match 73. Adding or removing a group row would therefore shift the knockout ids.
 */
export const worldCupKnockoutMatches2026: readonly WorldCupMatch[] = KNOCKOUT_ROWS.map(
  ([date, time, city, stage], index) => ({
    ...describeSlot(GROUP_STAGE_ROWS.length + index + 1, date, time, city),
    status: 'bracket_placeholder',
    stage,
    homeTeam: UNDECIDED,
    awayTeam: UNDECIDED,
    matchupLabel: `${stage}: ${UNDECIDED} vs. ${UNDECIDED}`,
  }),
);

export const worldCupMatches2026: readonly WorldCupMatch[] = [
  ...worldCupGroupStageMatches2026,
  ...worldCupKnockoutMatches2026,
];

/**
 * Searches the original list, so the result has the original start time even if the match was
 * moved.
 */
export function getWorldCupMatchById(id: string): WorldCupMatch | undefined {
  return worldCupMatches2026.find((match) => match.id === id);
}

export function resolveWorldCupScheduleMatch(id: string | null | undefined): WorldCupMatch | null {
  return getWorldCupMatchById(trimToEmpty(id)) ?? null;
}

/** `kickoffs` contains the current start times by match id. A match without an entry keeps its original time. */
export function moveWorldCupMatches(kickoffs: ReadonlyMap<string, number>): WorldCupMatch[] {
  // `map` makes a new array, so the sort can't reorder the shared list. Matches with equal start
  // times keep their order in the table.
  return worldCupMatches2026
    .map((match) => {
      const kickoff = kickoffs.get(match.id);
      // Only the time fields are replaced; the id, teams and venue stay. Matches that weren't
      // moved are the shared objects themselves, not copies.
      return kickoff === undefined ? match : { ...match, ...describeKickoff(new Date(kickoff)) };
    })
    .sort((a, b) => Date.parse(a.kickoffIso) - Date.parse(b.kickoffIso));
}

/** These matches have no live data, so the status depends only on the time. */
export function resolveWorldCupMatchStatus(
  { kickoffIso }: Pick<WorldCupMatch, 'kickoffIso'>,
  now: Instant = currentTime(),
): WorldCupMatchStatus {
  // A match that starts at 19:00 is live from 19:00 to 21:00, both included, and final one
  // millisecond later. An unreadable start time gives NaN, which fails both comparisons and so
  // counts as upcoming.
  const elapsedMs = Number(now) - Date.parse(kickoffIso);
  if (elapsedMs > MATCH_MS) return 'final';
  return elapsedMs >= 0 ? 'live' : 'upcoming';
}

/**
 * A match day lasts until midnight on the device, or longer if its last match isn't over by then. In much of the world,
 * that match ends after midnight.
 */
export function getMatchdayMatches(
  now: Instant = currentTime(),
  matches: readonly WorldCupMatch[] = worldCupMatches2026,
): WorldCupMatch[] {
  // This is the device's day, while `match.date` is the Eastern day. Both are "YYYY-MM-DD", so
  // comparing them as text also compares them in time.
  const today = getCalendarDayKey(now);
  const remaining = matches.filter(
    (match) =>
      match.status === 'scheduled' &&
      (match.date >= today || resolveWorldCupMatchStatus(match, now) !== 'final'),
  );
  // The first remaining match sets the day, so `matches` must be in order of start time. Filtering
  // the whole list again brings back that day's finished matches. If nothing remains, the date is
  // undefined, no match equals it, and the result is empty.
  return matches.filter(({ status, date }) => status === 'scheduled' && date === remaining[0]?.date);
}
