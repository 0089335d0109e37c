import type { Translate } from '@i18n/translationKey';

import { foldText } from '@/core/text/fold';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { DiscoverableProfile } from '@/domain/social/people';
import { isInternalSuggestedUserAccount } from '@/domain/social/suggestions/internalAccounts';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

export const PEOPLE_SEARCH_MIN_CHARS = 2;

const NATIONAL_TEAM_CODE = /^[A-Z]{2,3}$/;

export function normalizePeopleSearchQuery(query: string): string {
  return query.trim().replace(/^@+/, '').trim();
}

function resolveMatchTier(profile: DiscoverableProfile, query: string): number {
  const username = foldText(profile.username);
  const name = foldText(profile.displayName);
  return [
    username !== '' && username === query,
    name === query,
    username.startsWith(query),
    name.startsWith(query) || name.split(/\s+/).some((word) => word.startsWith(query)),
    username.includes(query),
    name.includes(query),
    true,
  ].indexOf(true);
}

export function rankPeopleSearchResults(
  profiles: readonly DiscoverableProfile[],
  query: string,
  { includeInternalAccounts, limit }: { includeInternalAccounts: boolean; limit: number },
): DiscoverableProfile[] {
  const folded = foldText(normalizePeopleSearchQuery(query));
  return profiles
    .filter((profile) => includeInternalAccounts || !isInternalSuggestedUserAccount(profile))
    .map((profile) => ({ profile, tier: resolveMatchTier(profile, folded) }))
    .sort((one, other) => one.tier - other.tier)
    .slice(0, Math.max(0, limit))
    .map(({ profile }) => profile);
}

/** Returns the name of the national team or club with this code. Null for an unknown national team. */
export function resolveTeamLabel(team: string | null, t: Translate): string | null {
  if (!team) return null;
  const nationalTeam = getWorldCupTeamByCode(team);
  if (nationalTeam) return localizeTeamName(nationalTeam.label, t);
  return getClubTeamByCode(team)?.label ?? (NATIONAL_TEAM_CODE.test(team) ? null : team);
}

export function describeFoundProfile(profile: DiscoverableProfile, t: Translate): string {
  const team = resolveTeamLabel(profile.primaryTeam, t);
  if (profile.city) {
    const city = localizeStoredCityName(profile.city, null, t);
    return team
      ? t('following.search.teamFanInCity', { team, city })
      : t('following.search.fanInCity', { city });
  }
  return team ? t('following.search.teamFan', { team }) : t('following.search.member');
}
