/*
 * Assigns each professional team to a city market and looks teams up by market or by key.
 * LOCAL_TEAMS is built once, when the module loads, by running every team's city through
 * resolveSuggestionMarketKey. Lookups send the requested city through the same function, so both
 * sides are compared in the same form. The constants used by that function must stay above
 * LOCAL_TEAMS, or loading would fail.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { resolveCatalogParentCityKey } from '@/domain/geography/supportedCities';

import { GENERATED_LOCAL_PRO_TEAMS, type LocalProTeam } from './proTeams';

export const LOCAL_PRO_TEAM_KEY_PREFIX = 'local-pro:';

const CITY_ALIASES = new Map([
  ['golden-state', 'san-francisco'],
  ['san-jose-california', 'san-jose'],
  ['new-york', 'nyc-new-jersey'],
  ['brooklyn', 'nyc-new-jersey'],
]);

/**
 * These ids are readable names, not UUIDs like those of the generated teams. They become part of
 * the subject key, so changing one breaks follows stored under it.
 */
const MEXICO_CITY_CLUBS: LocalProTeam[] = [
  { id: 'mx-cdmx-america', label: 'Club América', abbreviation: 'AME' },
  { id: 'mx-cdmx-cruz-azul', label: 'Cruz Azul', abbreviation: 'CAZ' },
  { id: 'mx-cdmx-pumas', label: 'Pumas UNAM', abbreviation: 'PUM' },
  { id: 'mx-cdmx-atlante', label: 'Atlante', abbreviation: 'ATL' },
].map((club) => ({
  ...club,
  detail: 'Liga MX',
  sport: 'soccer',
  cityKey: 'mexico-city',
  cityName: 'Ciudad de México',
  countryCode: 'MX',
  leagueKey: 'liga-mx',
  leagueName: 'Liga MX',
}));

/**
 * Resolves a city to its parent city, or to itself if it has none. The key "brooklyn" is first
 * replaced by "nyc-new-jersey". The name is consulted only if the key can't be resolved, and null
 * means that neither is known.
 */
export function resolveSuggestionMarketKey(
  cityKey: string | null | undefined,
  cityName?: string | null,
): string | null {
  const key = trimToLowerCase(cityKey);
  const backendKey =
    resolveBackendCityKey(CITY_ALIASES.get(key) ?? key) ?? resolveBackendCityKeyFromName(cityName);
  return backendKey ? (resolveCatalogParentCityKey(backendKey) ?? backendKey) : null;
}

/**
 * The market is part of the comparison, so teams with the same name in different cities are all
 * kept, while a repeated name within one market is listed once.
 */
const LOCAL_TEAMS = uniqueBy(
  [...GENERATED_LOCAL_PRO_TEAMS, ...MEXICO_CITY_CLUBS].map((team) => ({
    team,
    marketKey: resolveSuggestionMarketKey(team.cityKey, team.cityName),
    subjectKey: LOCAL_PRO_TEAM_KEY_PREFIX + team.id,
  })),
  ({ team, marketKey }) => `${marketKey}:${team.label.toLowerCase()}`,
);

export function listLocalProTeams(
  cityKey: string | null | undefined,
): { label: string; subjectKey: string }[] {
  const market = resolveSuggestionMarketKey(cityKey);
  // Without the null check, an unknown city would match teams whose own market is unknown.
  return LOCAL_TEAMS.filter(({ marketKey }) => market !== null && marketKey === market).map(
    ({ team, subjectKey }) => ({ label: team.label, subjectKey }),
  );
}

/**
 * Needs the full key with its prefix and returns null for any other. The profile comes from the
 * catalog alone, so the fields for claiming, messages and opportunities hold fixed, inactive
 * values.
 */
export function resolveLocalProTeamProfile(key: string): PublicEntity | null {
  const team = LOCAL_TEAMS.find(({ subjectKey }) => subjectKey === key)?.team;
  if (!team) return null;
  return {
    id: key,
    entityType: 'team',
    name: team.label,
    cityName: team.cityName,
    countryCode: team.countryCode,
    categories: [team.sport],
    slug: null,
    avatarUrl: null,
    coverUrl: null,
    bio: null,
    region: null,
    websiteUrl: null,
    instagramUrl: null,
    opportunityStatus: 'unavailable',
    lookingFor: [],
    opportunityTypes: [],
    opportunityCities: [],
    opportunityDescription: null,
    isClaimed: false,
    claimedByUserId: null,
    acceptsMessages: false,
    isVerified: false,
    isActive: true,
  };
}
