import { getCurrentLanguage } from '@i18n/i18n';

import { formatAppDateTime } from '@/core/format/dateText';
import { slugify } from '@/core/text/slug';
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { homeEventSemanticId, isEventThisWeekend } from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPastEvent } from '@/domain/events/time/eventTimeStatus';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeMatchup } from '@/domain/worldCup/tournament/localizedTeamNames';
import { resolveWorldCupMatchStatus, type WorldCupMatch } from '@/domain/worldCup/tournament/matches';

const DAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;

export function resolveUpcomingTeamMatchLabel(
  team: string | undefined,
  matches: readonly WorldCupMatch[],
  now = currentDate(),
): string | null {
  const name = slugify(team ?? '', ' ');
  const match = matches.find(
    (each) =>
      name &&
      each.status === 'scheduled' &&
      resolveWorldCupMatchStatus(each, now) !== 'final' &&
      [each.homeTeam, each.awayTeam].some((side) => slugify(side, ' ') === name),
  );
  return match
    ? `${localizeMatchup(match)} — ${formatAppDateTime(match.kickoffIso, DAY, getCurrentLanguage())}`
    : null;
}

export function countWeekendEventsInCity(
  events: readonly DiscoveryEvent[],
  cityKey: string | undefined,
  now = currentDate(),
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
