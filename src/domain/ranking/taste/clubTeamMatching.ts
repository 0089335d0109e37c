import { containsAnyWholePhrase } from '@/core/text/words';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';

import { joinLowerCase } from './sceneTarget';

/**
 * In lower case. Leaves out "FC" at the start, so that a text about "Juárez" matches FC Juárez. "FC Dallas" keeps it,
 * because otherwise every event in Dallas would match.
 */
export function clubNames(code: string): string[] {
  const label = getClubTeamByCode(code)?.label.toLowerCase();
  if (!label) return [];
  const shortName = label.replace(/^fc +/, '').trim();
  return shortName.length > 3 && !getSupportedCity(shortName) ? [shortName] : [label];
}

/** Compares whole words, because "Nice" is part of "Venice". */
export function textMatchesClubTeam(text: string, code: string): boolean {
  return containsAnyWholePhrase(text.toLowerCase(), clubNames(code));
}

export function eventMatchesClubTeam(
  { title, description, venue, tags }: DiscoveryEvent,
  code: string,
): boolean {
  return textMatchesClubTeam(joinLowerCase([title, description, venue.name, ...tags]), code);
}
