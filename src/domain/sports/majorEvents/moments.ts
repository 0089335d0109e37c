/*
 * Chooses which sports moments to show now, in what order, and with which status text, date label
 * and link. The registry supplies each event's status; this module adds how early a moment may
 * appear and which one is local to a city. A city can change the order of the current moments but
 * can't add one. Times are instants, while "tomorrow" and the regular season go by calendar days
 * in a named zone.
 */
import type { TranslationKey } from '@i18n/translationKey';

import type { MaybeText } from '@/core/text/maybeText';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import type { Instant } from '@/core/time/instants';
import { resolveLocalArea } from '@/domain/geography/markets/localAreas';
import type { RouteHref } from '@/domain/shell/routeHref';

import { BASEBALL_2026_ID, BASKETBALL_2026_ID, HOCKEY_2026_ID, NFL_2026_ID } from './leagueSeasons';
import { getMajorEventConfig, getMajorEventStatus } from './registry';
import {
  TOUR_CHAMPIONSHIP_2026_HOST_CITY_KEY,
  TOUR_CHAMPIONSHIP_2026_ID,
  TOUR_CHAMPIONSHIP_2026_STARTS_AT,
} from './tourChampionship';
import { isUsOpenHostCity, US_OPEN_2026_ID, US_OPEN_2026_STARTS_AT } from './usOpen';

/**
 * League seasons are announced earlier than tournaments: one that starts on 1 October can appear
 * from 27 August.
 */
export const LEAGUE_SEASON_MOMENT_LEAD_MS = 35 * DAY_MS;
export const MAJOR_MOMENT_LEAD_MS = 7 * DAY_MS;

/**
 * Runs through `opensAt` when an order is requested, so the registry isn't read while this module
 * loads.
 */
const seasonStart = (id: string) => getMajorEventConfig(id)?.lifecycle.startsAt ?? '';

/** A moment is shown from `leadMs` before its start. */
const MOMENTS = [
  { id: US_OPEN_2026_ID, opensAt: () => US_OPEN_2026_STARTS_AT, leadMs: MAJOR_MOMENT_LEAD_MS },
  {
    id: TOUR_CHAMPIONSHIP_2026_ID,
    opensAt: () => TOUR_CHAMPIONSHIP_2026_STARTS_AT,
    leadMs: MAJOR_MOMENT_LEAD_MS,
  },
  { id: NFL_2026_ID, opensAt: () => seasonStart(NFL_2026_ID), leadMs: MAJOR_MOMENT_LEAD_MS },
  ...[BASEBALL_2026_ID, BASKETBALL_2026_ID, HOCKEY_2026_ID].map((id) => ({
    id,
    opensAt: () => seasonStart(id),
    leadMs: LEAGUE_SEASON_MOMENT_LEAD_MS,
  })),
];

/**
 * These are metro keys, not city keys, so a city has to go through `resolveLocalArea` before the
 * comparison.
 */
const NFL_LOCAL_METROS = new Set([
  'pittsburgh',
  'buffalo',
  'cleveland',
  'boston',
  'las-vegas',
  'los-angeles',
  'san-diego',
  'minneapolis-st-paul',
  'seattle',
  'kansas-city',
  'mexico-city',
  'melbourne',
]);
const NFL_REGULAR_SEASON_DAY = '2026-09-09';
const EASTERN = 'America/New_York';

export function resolveLocalSportsMoment(cityKey: MaybeText): string | null {
  if (!cityKey?.trim()) return null;
  // Comes before the metro lookup, so a US Open host city gets the tennis event whatever its metro
  // is.
  if (isUsOpenHostCity(cityKey)) return US_OPEN_2026_ID;
  const { metroKey } = resolveLocalArea({ cityKey });
  if (metroKey === TOUR_CHAMPIONSHIP_2026_HOST_CITY_KEY) return TOUR_CHAMPIONSHIP_2026_ID;
  return metroKey && NFL_LOCAL_METROS.has(metroKey) ? NFL_2026_ID : null;
}

export function getCurrentSportsMomentOrder(now: Instant = currentTime(), cityKey?: MaybeText): string[] {
  const current = MOMENTS.filter(({ id, opensAt, leadMs }) => {
    const status = getMajorEventStatus(id, now);
    // The lead limits upcoming moments alone. Active and just finished ones stay, while archived
    // and unknown ones drop out.
    if (status === 'upcoming') return Date.parse(opensAt()) - Number(now) <= leadMs;
    return status === 'active' || status === 'post_event';
  }).map(({ id }) => id);
  const local = resolveLocalSportsMoment(cityKey);
  // Both halves keep the order of `MOMENTS`. With no local moment the first half is empty, and a
  // local one that isn't current is not added.
  return [...current.filter((id) => id === local), ...current.filter((id) => id !== local)];
}

export function resolveMajorSportsStatusKey(id: string, now: Instant = currentTime()): TranslationKey {
  const event = getMajorEventConfig(id);
  switch (getMajorEventStatus(id, now)) {
    case 'active':
      return event?.experience?.shape === 'team'
        ? 'majorSports.status.seasonActive'
        : 'majorSports.status.happeningNow';
    case 'post_event':
    case 'archived':
      return 'majorSports.status.complete';
    // An unknown id also ends here and gets the "upcoming" text.
    default: {
      const zone = event?.experience?.timeZone ?? EASTERN;
      // Both days are taken in the event's zone. For a start at midnight in New York, 04:00 UTC on
      // 23 August, UTC days would say "tomorrow" while it is still the evening of 21 August there.
      const tomorrow = getCalendarDayKey(Number(now) + DAY_MS, zone);
      const startsTomorrow =
        event && getCalendarDayKey(Date.parse(event.lifecycle.startsAt), zone) === tomorrow;
      return startsTomorrow ? 'majorSports.status.startsTomorrow' : 'majorSports.status.upcoming';
    }
  }
}

/** Returns a date label to use instead of the event's own, or null to keep the event's own. */
export function resolveMajorSportsDateLabelKey(
  id: string,
  now: Instant = currentTime(),
): TranslationKey | null {
  // Day keys run from year to day, so comparing them as text follows the calendar. The label
  // applies from 9 September on, with no end date.
  const isRegularSeason = id === NFL_2026_ID && getCalendarDayKey(now, EASTERN) >= NFL_REGULAR_SEASON_DAY;
  return isRegularSeason ? 'majorSports.nfl.dateLabelRegularSeason' : null;
}

/**
 * Two tournaments have screens of their own; the other ids share the general route.
 */
export function majorSportsHref(id: string): RouteHref {
  if (id === US_OPEN_2026_ID) return '/us-open';
  if (id === TOUR_CHAMPIONSHIP_2026_ID) return '/tour-championship';
  return { pathname: '/major-sports/[eventId]', params: { eventId: id } };
}
