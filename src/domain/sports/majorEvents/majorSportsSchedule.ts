/*
 * Turns backend games into schedule rows, sorts rows into today, upcoming and recent, and picks a
 * row's picture. Rows from the backend and an event's own fixtures share one type, so both can go
 * through the same sorting. The day keys in the rows and `todayKey` must be in the same time zone,
 * because the sections compare them as text.
 */
import { trimToNull, trimToUndefined } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { resolveTodaySportsEventImage } from '@/domain/imagery/sources/placeImageSource';

import type { MajorEvent, MajorEventFixture } from './majorEvent';

/** A game, a session or a round, from the backend or from the event's own fixtures. */
export type MajorSportsScheduleRow = Omit<MajorEventFixture, 'hostCityKey' | 'homeScore' | 'awayScore'> & {
  hostCityKey?: string | null;
  homeScore?: number | null;
  awayScore?: number | null;
  /** True if the time in `kickoffIso` is only a placeholder. */
  startTimeTbd?: boolean;
};

export interface MajorSportsScheduleSections {
  today: MajorSportsScheduleRow[];
  upcoming: MajorSportsScheduleRow[];
  recent: MajorSportsScheduleRow[];
}

interface ScheduleGameRow {
  id: string;
  starts_at: string;
  start_time_tbd: boolean;
  status: string;
  home_score: number | null;
  away_score: number | null;
  week: number | null;
  round: string | null;
  broadcast_networks: string[] | null;
  home_team: { name: string } | null;
  away_team: { name: string } | null;
  venue: { name: string; city_name: string | null } | null;
}

const MAX_UPCOMING = 60;
const MAX_RECENT = 8;
/**
 * A postponed game isn't listed here, so it stays among the upcoming ones while its date is today
 * or later.
 */
const OVER = ['final', 'cancelled'];

export function toMajorSportsScheduleRow(
  row: ScheduleGameRow,
  timeZone: string,
): MajorSportsScheduleRow | null {
  const start = parseInstant(row.starts_at);
  const homeTeam = trimToNull(row.home_team?.name);
  const awayTeam = trimToNull(row.away_team?.name);
  // A game without an id, a readable start or both team names is dropped, and the caller gets null
  // for it.
  if (!row.id || start === null || !homeTeam || !awayTeam) return null;

  // Scores are passed on for live and final games alone, so a 0 stored for a scheduled game isn't
  // shown as a result.
  const hasScore = row.status === 'live' || row.status === 'final';
  // The day depends on the zone: a start at 01:15 UTC on 11 January falls on 10 January in New
  // York. A round name comes before the week number, and week 0 gives no label.
  return {
    id: row.id,
    date: getCalendarDayKey(start, timeZone),
    kickoffIso: row.starts_at,
    startTimeTbd: row.start_time_tbd,
    status: row.status,
    kind: 'team_match',
    homeTeam,
    awayTeam,
    homeScore: hasScore ? row.home_score : null,
    awayScore: hasScore ? row.away_score : null,
    hostCityKey: null,
    week: trimToUndefined(row.round) ?? (row.week ? `Week ${row.week}` : undefined),
    venueName: trimToUndefined(row.venue?.name),
    subtitle: trimToUndefined(row.venue?.city_name),
    tv: row.broadcast_networks?.filter(Boolean).join(', ') || undefined,
  };
}

/**
 * A row without a kickoff time counts as noon UTC on its day. An unreadable time gets the largest
 * safe integer, which puts the row at the end of the ascending order.
 */
const startOf = ({ kickoffIso, date }: MajorSportsScheduleRow) =>
  parseInstant(kickoffIso ?? `${date}T12:00:00Z`) ?? Number.MAX_SAFE_INTEGER;

/** A game that runs past midnight stays in today's list until it is over. */
export function organizeMajorSportsSchedule(
  rows: readonly MajorSportsScheduleRow[],
  todayKey: string,
  recentLimit = MAX_RECENT,
): MajorSportsScheduleSections {
  // Sorts a copy, because `sort` would reorder the caller's array.
  const sorted = [...rows].sort((a, b) => startOf(a) - startOf(b));
  const isOver = ({ status }: MajorSportsScheduleRow) => OVER.includes(status);
  // A game that is still to come today is in both `today` and `upcoming`. The limits apply after
  // sorting, so they keep the 60 nearest games and the 8 latest results.
  return {
    today: sorted.filter((row) => row.date === todayKey || (row.date < todayKey && row.status === 'live')),
    upcoming: sorted.filter((row) => row.date >= todayKey && !isOver(row)).slice(0, MAX_UPCOMING),
    recent: sortByDescending(
      sorted.filter((row) => row.date < todayKey && isOver(row)),
      startOf,
    ).slice(0, recentLimit),
  };
}

export function resolveMajorSportsScheduleImage(
  { experience, sport }: MajorEvent,
  row: MajorSportsScheduleRow,
): { source: ImageSource; cacheKey: string } | null {
  const uri = trimToNull(row.imageUrl) ?? trimToNull(row.venueImageUrl);
  if (uri) return { source: { uri }, cacheKey: uri };
  // Events of the "team" shape get null instead of a general picture of the sport; an event
  // without an experience can still get one.
  const picture = experience?.shape === 'team' ? null : resolveTodaySportsEventImage(sport);
  return picture && { source: picture.src, cacheKey: picture.registryId };
}
