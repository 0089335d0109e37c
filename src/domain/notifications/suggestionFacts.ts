import { slugify } from '@/core/text/slug';
import { trimToLowerCase } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { homeEventSemanticId, isEventThisWeekend } from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPastEvent } from '@/domain/events/time/eventTimeStatus';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeMatchup } from '@/domain/worldCup/tournament/localizedTeamNames';
import { worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';

/** "Mexico vs. South Africa — Thursday, June 11". */
export function resolveUpcomingTeamMatchLabel(team: string | undefined, now = new Date()): string | null {
  const name = slugify(team ?? '', ' ');
  const today = getCalendarDayKey(now);
  const match = worldCupMatches2026.find(
    ({ status, date, homeTeam, awayTeam }) =>
      name &&
      status === 'scheduled' &&
      date >= today &&
      [homeTeam, awayTeam].some((side) => slugify(side, ' ') === name),
  );
  return match ? `${localizeMatchup(match)} — ${match.dateLabel}` : null;
}

export function countWeekendEventsInCity(
  events: readonly DiscoveryEvent[],
  cityKey: string | undefined,
  now = new Date(),
): number {
  const key = trimToLowerCase(cityKey);
  if (!key) return 0;
  const timeZone = resolveDiscoveryCityTimezone(key);
  const there = events.filter(
    (event) =>
      trimToLowerCase(event.cityKey) === key &&
      !isPastEvent(event, now) &&
      isEventThisWeekend(event, now, timeZone),
  );
  return new Set(there.map(homeEventSemanticId)).size;
}
