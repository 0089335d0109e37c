import { containsAny } from '@/core/text/words';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';

import { joinLowerCase } from './sceneTarget';

/** Leaves out "FC" at the start, so that a text about "Juárez" matches FC Juárez. */
export function clubNames(code: string): string[] {
  const label = getClubTeamByCode(code)?.label.toLowerCase();
  if (!label) return [];
  const shortName = label.replace(/^fc +/, '').trim();
  return shortName.length > 3 ? [shortName] : [label];
}

export function textMatchesClubTeam(text: string, code: string): boolean {
  return containsAny(text.toLowerCase(), clubNames(code));
}

export function eventMatchesClubTeam(
  { title, description, venue, tags }: DiscoveryEvent,
  code: string,
): boolean {
  return textMatchesClubTeam(joinLowerCase([title, description, venue.name, ...tags]), code);
}
