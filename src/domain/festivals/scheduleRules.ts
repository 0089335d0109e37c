/*
 * Works out what a festival schedule shows: the state of a session, what is on now and next,
 * filtered and grouped lists, clashes, and labels for days and times. Most of the list functions
 * first go through `byStart`, which sorts a copy, so the caller's array stays as it was. Functions
 * that depend on the present take `nowMs`, and several calls for one screen agree if they are
 * given the same value.
 */
import { getCurrentLanguage } from '@i18n/i18n';

import { CLOCK_TIME, clockOf, formatAppDateTime } from '@/core/format/dateText';
import { foldText } from '@/core/text/fold';
import { capitalize } from '@/core/text/words';
import { currentTime } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { groupBy, uniqueBy } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';

import { CALLED_OFF_STATUSES, type FestivalSession } from './festivalSession';

const STARTING_SOON_MS = 30 * MINUTE_MS;
/**
 * A session with one of these statuses keeps it as its lifecycle, whatever the time is.
 */
const FIXED_STATUSES = [...CALLED_OFF_STATUSES, 'moved'] as const;

export type FestivalSessionLifecycle =
  | 'cancelled'
  | 'postponed'
  | 'moved'
  | 'ended'
  | 'live'
  | 'starting_soon'
  | 'upcoming';
export type FestivalScheduleFilter = {
  festivalDay?: string;
  stage?: string;
  savedOnly?: boolean;
  query?: string;
};

type Sessions = readonly FestivalSession[];

const startOf = ({ startsAt }: FestivalSession) => Date.parse(startsAt);
const endOf = ({ endsAt }: FestivalSession) => Date.parse(endsAt);
const byStart = (sessions: Sessions) => [...sessions].sort((a, b) => startOf(a) - startOf(b));

export function resolveFestivalSessionLifecycle(
  session: FestivalSession,
  nowMs = currentTime(),
): FestivalSessionLifecycle {
  // The status comes before the times, so a cancelled set stays "cancelled" after its end instead
  // of becoming "ended".
  if (isOneOf(session.status, FIXED_STATUSES)) return session.status;
  // The sum is NaN if either time is unreadable. Without this line, a set with a bad end would
  // turn live at its start and never end, because comparisons with NaN are false.
  if (Number.isNaN(startOf(session) + endOf(session))) return 'upcoming';
  // The end is exclusive: a set from 20:00 to 21:00 is over at exactly 21:00.
  if (nowMs >= endOf(session)) return 'ended';
  if (nowMs >= startOf(session)) return 'live';
  return startOf(session) - nowMs <= STARTING_SOON_MS ? 'starting_soon' : 'upcoming';
}

/**
 * Looks at the end time alone, so a cancelled session is not over until then, and one with an
 * unreadable end doesn't count as over.
 */
export const isFestivalSessionOver = (session: FestivalSession, nowMs: number) => endOf(session) <= nowMs;

/** If nothing is on, the first performance that is about to start counts as "now". */
export function findNowAndNextSessions(sessions: Sessions, nowMs = currentTime()) {
  // `find` returns the first match, so this order makes each result the earliest session in its
  // state.
  const ordered = byStart(sessions);
  const firstThatIs = (state: FestivalSessionLifecycle) =>
    ordered.find((session) => resolveFestivalSessionLifecycle(session, nowMs) === state) ?? null;
  const [live, soon] = [firstThatIs('live'), firstThatIs('starting_soon')];
  // `soon` is filled only beside a live session. With nothing live, the session about to start is
  // already in `now`, and `live && soon` gives null so that it isn't listed twice.
  return { now: live ?? soon, soon: live && soon, next: firstThatIs('upcoming') };
}

export function filterFestivalSessions(
  sessions: Sessions,
  { festivalDay, stage = 'all', savedOnly, query = '' }: FestivalScheduleFilter,
): FestivalSession[] {
  const text = foldText(query.trim());
  // The search text is matched against artist, stage and title joined by spaces, so "ines main"
  // can run from the artist's name into the stage's.
  return byStart(sessions).filter(
    (session) =>
      (!festivalDay || session.festivalDay === festivalDay) &&
      (stage === 'all' || session.stageType === stage) &&
      (!savedOnly || session.saved) &&
      foldText(`${session.artistName} ${session.stageName} ${session.title}`).includes(text),
  );
}

/**
 * Days are compared as text, which puts dates written as 2026-08-07 in calendar order.
 */
export function groupFestivalSessionsByDay(sessions: Sessions) {
  return Array.from(
    groupBy(byStart(sessions), ({ festivalDay }) => festivalDay),
    ([festivalDay, daySessions]) => ({ festivalDay, sessions: daySessions }),
  ).sort((a, b) => a.festivalDay.localeCompare(b.festivalDay));
}

/**
 * Gives one option per stage type, labelled with a stage name of that type. The value is the type
 * because `filterFestivalSessions` compares `stage` with `stageType`.
 */
export function listFestivalStages(sessions: Sessions) {
  return uniqueBy(sessions, ({ stageType }) => stageType)
    .map(({ stageType, stageName }) => ({ value: stageType, label: stageName }))
    .sort((a, b) => a.label.localeCompare(b.label));
}

/**
 * Compares each session only with those after it, so a pair is reported once, with the earlier
 * start as `a`. Both comparisons are strict: a set that starts at 21:00 doesn't clash with one
 * that ends at 21:00.
 */
export function detectFestivalScheduleOverlaps(
  sessions: Sessions,
): { a: FestivalSession; b: FestivalSession }[] {
  const ordered = byStart(sessions);
  return ordered.flatMap((a, index) =>
    ordered
      .slice(index + 1)
      .filter((b) => startOf(b) < endOf(a) && startOf(a) < endOf(b))
      .map((b) => ({ a, b })),
  );
}

export function remainingMinutes(instant: string, nowMs = currentTime()): number | null {
  const time = parseInstant(instant);
  // Rounds up, so 61 seconds count as 2 minutes, and stops at 0 once the instant has passed.
  return time === null ? null : Math.max(0, Math.ceil((time - nowMs) / MINUTE_MS));
}

/** Includes the date, because a festival may span two weekends. */
export function formatFestivalDayLabel(day: string, language: string = getCurrentLanguage()): string {
  // Noon UTC formatted in UTC keeps the calendar date the same whatever time zone the device is
  // in.
  const fields = { weekday: 'short', month: 'short', day: 'numeric', timeZone: 'UTC' } as const;
  return capitalize(formatAppDateTime(`${day}T12:00:00Z`, fields, language)) || day;
}

export function formatFestivalSessionTimeRange(
  { startsAt, endsAt, timezone }: FestivalSession,
  language: string = getCurrentLanguage(),
): string {
  const [start, end] = [startsAt, endsAt].map(parseInstant);
  if (start == null || end == null) return '';
  const format = (time: number, clock: Intl.DateTimeFormatOptions) =>
    formatAppDateTime(time, { ...clock, timeZone: timezone }, language);
  // The two ends use different clock options so that the zone is named once, after the end, as in
  // "4:00 PM–5:00 PM EDT".
  return `${format(start, CLOCK_TIME)}–${format(end, clockOf(end, timezone))}`;
}
