/*
 * Holds the list of major events and answers questions about them by id and by time. Status comes
 * from each event's lifecycle, and the other answers build on it. Being featured is narrower than
 * being available: league seasons can have open screens without ever leading the featured list.
 */
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import type { Instant } from '@/core/time/instants';

import {
  getSeasonalExperienceStatus,
  isSeasonalExperienceEntryPointEnabled,
  type SeasonalExperienceStatus,
} from '../seasonalExperience';
import {
  BASEBALL_2026_MAJOR_EVENT,
  BASKETBALL_2026_MAJOR_EVENT,
  HOCKEY_2026_MAJOR_EVENT,
  NFL_2026_MAJOR_EVENT,
} from './leagueSeasons';
import type { MajorEvent } from './majorEvent';
import {
  COPA_AMERICA_2027_MAJOR_EVENT,
  EURO_2028_MAJOR_EVENT,
  LA28_OLYMPICS_MAJOR_EVENT,
  MARCH_MADNESS_2027_MAJOR_EVENT,
  SUPER_BOWL_LX_MAJOR_EVENT,
  TOUR_CHAMPIONSHIP_2026_MAJOR_EVENT,
  US_OPEN_2026_MAJOR_EVENT,
  WORLD_CUP_2026_MAJOR_EVENT,
} from './tournaments';

const LEAGUE_SEASONS = [
  NFL_2026_MAJOR_EVENT,
  BASEBALL_2026_MAJOR_EVENT,
  BASKETBALL_2026_MAJOR_EVENT,
  HOCKEY_2026_MAJOR_EVENT,
];

/**
 * If two featured events start at the same time, the first one in this list wins. A match id is looked up in the same
 * order.
 */
export const MAJOR_EVENTS: readonly MajorEvent[] = [
  WORLD_CUP_2026_MAJOR_EVENT,
  US_OPEN_2026_MAJOR_EVENT,
  TOUR_CHAMPIONSHIP_2026_MAJOR_EVENT,
  ...LEAGUE_SEASONS,
  SUPER_BOWL_LX_MAJOR_EVENT,
  MARCH_MADNESS_2027_MAJOR_EVENT,
  COPA_AMERICA_2027_MAJOR_EVENT,
  EURO_2028_MAJOR_EVENT,
  LA28_OLYMPICS_MAJOR_EVENT,
];

/**
 * Compared by object identity, so it must hold the same constants as `MAJOR_EVENTS`, not copies.
 */
const NEVER_FEATURED = [...LEAGUE_SEASONS, COPA_AMERICA_2027_MAJOR_EVENT];
const FEATURED_STATUS_ORDER: SeasonalExperienceStatus[] = ['active', 'upcoming', 'post_event'];
/**
 * An event that starts on 31 January can be featured from the same time on 10 January.
 */
const LOOK_AHEAD_MS = 21 * DAY_MS;

export function getMajorEventConfig(id: string): MajorEvent | null {
  return MAJOR_EVENTS.find((event) => event.id === id) ?? null;
}

export function getMajorEventStatus(id: string, now?: Instant): SeasonalExperienceStatus | null {
  const event = getMajorEventConfig(id);
  // An unknown id gives null, which callers must keep apart from a real status.
  return event && getSeasonalExperienceStatus(event.lifecycle, now);
}

/** An event's screens stay available until it is archived, even if it isn't featured. */
export function isMajorEventEntryPointsEnabled(id: string, now?: Instant): boolean {
  const status = getMajorEventStatus(id, now);
  return status !== null && isSeasonalExperienceEntryPointEnabled(status);
}

export function getFeaturedMajorEvents(now: Instant = currentTime()): MajorEvent[] {
  const startOf = (event: MajorEvent) => Date.parse(event.lifecycle.startsAt);
  // A started event has a negative distance and passes this test however old it is; the status
  // step below removes the archived ones.
  const candidates = MAJOR_EVENTS.filter(
    (event) => !NEVER_FEATURED.includes(event) && startOf(event) - Number(now) <= LOOK_AHEAD_MS,
  ).sort((a, b) => startOf(a) - startOf(b));
  // Status decides first and start time second, so an active event leads even if another one began
  // earlier and has finished.
  return FEATURED_STATUS_ORDER.flatMap((status) =>
    candidates.filter((event) => getSeasonalExperienceStatus(event.lifecycle, now) === status),
  );
}

export function getActiveMajorEvent(now?: Instant): MajorEvent | null {
  return getFeaturedMajorEvents(now)[0] ?? null;
}
