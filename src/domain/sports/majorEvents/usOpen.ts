/*
 * Turns a short table of US Open 2026 stages into one fixture per day of play. The day constants
 * feed STAGES, and SESSIONS expands each stage into dated fixtures at module load. The list and
 * the lookup by id both read that one array, so they agree. A separate check tells whether a city
 * belongs to the host metro area.
 */
import { addDaysToDayKey } from '@/core/time/calendarDays';
import { toIso } from '@/core/time/instants';
import { resolveLocalArea } from '@/domain/geography/markets/localAreas';
import { NYC_NJ_METRO_KEY } from '@/domain/geography/supportedCities';

import { fixtureLookup, type MajorEventFixture } from './majorEvent';

export const US_OPEN_2026_ID = 'us_open_2026';
export const US_OPEN_2026_SPORT = 'tennis';
export const US_OPEN_2026_TIME_ZONE = 'America/New_York';
export const US_OPEN_2026_VENUE_NAME = 'Flushing Meadows, Queens';
export const US_OPEN_2026_HOST_CITY_KEY = NYC_NJ_METRO_KEY;
export const US_OPEN_2026_BOROUGH = 'Queens';
export const US_OPEN_2026_FAN_WEEK_START = '2026-08-23';
export const US_OPEN_2026_FAN_WEEK_END = '2026-08-29';
export const US_OPEN_2026_SINGLES_DRAW_ANNOUNCE_DAY = '2026-08-27';
export const US_OPEN_2026_MAIN_DRAW_START = '2026-08-30';
export const US_OPEN_2026_WOMENS_FINAL_DAY = '2026-09-12';
export const US_OPEN_2026_MENS_FINAL_DAY = '2026-09-13';
export const US_OPEN_2026_WOMENS_FINAL_TIME_ET = '16:00';
export const US_OPEN_2026_MENS_FINAL_TIME_ET = '14:00';
/**
 * These instants aren't derived from the day constants, so they must be moved together with them.
 * In New York, four hours behind UTC, they are midnight at the start of Fan Week, 18:00 on the day
 * of the men's final, and the midnight that follows.
 */
export const US_OPEN_2026_STARTS_AT = '2026-08-23T04:00:00.000Z';
export const US_OPEN_2026_EVENT_ENDS_AT = '2026-09-13T22:00:00.000Z';
export const US_OPEN_2026_ENDS_AT = '2026-09-14T04:00:00.000Z';
export const US_OPEN_2026_MATCH_ID_PATTERN = /^uso2026-[a-z0-9-]+$/;

/**
 * Counts from zero: 0 is 30 August itself, and 11, the first semifinal day, is 10 September.
 */
const mainDrawDay = (daysIn: number) => addDaysToDayKey(US_OPEN_2026_MAIN_DRAW_START, daysIn);

/**
 * Kept in date order, because the sessions come out in the order of this table.
 */
const STAGES = [
  {
    slug: 'fan-week',
    key: 'fanWeek',
    label: 'Fan Week opens',
    timeEt: '11:00',
    days: [US_OPEN_2026_FAN_WEEK_START],
  },
  {
    slug: 'draw',
    key: 'draw',
    label: 'Singles draw',
    timeEt: '12:00',
    days: [US_OPEN_2026_SINGLES_DRAW_ANNOUNCE_DAY],
  },
  {
    slug: 'fan-week-finale',
    key: 'fanWeekFinale',
    label: 'Fan Week finale',
    timeEt: '11:00',
    days: [US_OPEN_2026_FAN_WEEK_END],
  },
  { slug: 'r1', key: 'round1', label: 'First round', timeEt: '11:00', days: [0, 1, 2].map(mainDrawDay) },
  { slug: 'r2', key: 'round2', label: 'Second round', timeEt: '11:00', days: [3, 4].map(mainDrawDay) },
  { slug: 'r3', key: 'round3', label: 'Third round', timeEt: '11:00', days: [5, 6].map(mainDrawDay) },
  { slug: 'r4', key: 'round4', label: 'Round of 16', timeEt: '11:00', days: [7, 8].map(mainDrawDay) },
  {
    slug: 'qf',
    key: 'quarterfinals',
    label: 'Quarterfinals',
    timeEt: '11:30',
    days: [9, 10].map(mainDrawDay),
  },
  { slug: 'sf', key: 'semifinals', label: 'Semifinals', timeEt: '19:00', days: [11, 12].map(mainDrawDay) },
  {
    slug: 'womens-final',
    key: 'womensFinal',
    label: 'Women’s final',
    timeEt: US_OPEN_2026_WOMENS_FINAL_TIME_ET,
    days: [US_OPEN_2026_WOMENS_FINAL_DAY],
  },
  {
    slug: 'mens-final',
    key: 'mensFinal',
    label: 'Men’s final',
    timeEt: US_OPEN_2026_MENS_FINAL_TIME_ET,
    days: [US_OPEN_2026_MENS_FINAL_DAY],
  },
] as const;

/**
 * Only stages with several days get a day suffix: r1 yields uso2026-r1-day-1 to uso2026-r1-day-3,
 * while the draw is just uso2026-draw. Giving a one-day stage a second day therefore changes its
 * existing id. Times are New York wall-clock times: the 19:00 semifinal on 10 September becomes
 * 23:00 UTC.
 */
const SESSIONS = STAGES.flatMap(({ slug, key, label, timeEt, days }) =>
  days.map((date, index): MajorEventFixture => ({
    id: days.length > 1 ? `uso2026-${slug}-day-${index + 1}` : `uso2026-${slug}`,
    date,
    status: 'scheduled',
    kind: 'session',
    hostCityKey: US_OPEN_2026_HOST_CITY_KEY,
    titleKey: `majorSports.usOpen.sessions.${key}`,
    label,
    // The whole tournament is in daylight-saving time.
    kickoffIso: toIso(Date.parse(`${date}T${timeEt}:00-04:00`)),
    timeZone: US_OPEN_2026_TIME_ZONE,
    venueName: US_OPEN_2026_VENUE_NAME,
  })),
);

/**
 * Returns the same array on each call, so callers must not change it.
 */
export function usOpen2026SessionsAsMatches(): readonly MajorEventFixture[] {
  return SESSIONS;
}

export const getUsOpen2026SessionById = fixtureLookup(SESSIONS);

/**
 * Compares metro areas instead of the keys themselves, so the key of a local area inside the metro
 * can count too. A null or blank key gives false.
 */
export function isUsOpenHostCity(cityKey: string | null | undefined): boolean {
  const key = cityKey?.trim();
  return Boolean(key) && resolveLocalArea({ cityKey: key }).metroKey === US_OPEN_2026_HOST_CITY_KEY;
}
