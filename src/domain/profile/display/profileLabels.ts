/*
 * Turns stored interests, tribes and teams into names that can be shown, or into null for values
 * that must stay hidden. Each normalizer first rejects blank and internal values, then searches
 * its catalog, and only then falls back to the stored text.
 */
import { isPresent, uniqueBy } from '@/core/values/lists';
import { PRESET_ONBOARDING_INTERESTS } from '@/domain/onboarding/interestCatalog';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

import { titleCaseSlug } from '../displayNames';
import { findCatalogTribe } from '../taste/taxonomyLabels';

/**
 * The last alternative needs no colon: any value that starts with "pref" and a letter counts as
 * internal, in upper or lower case.
 */
const INTERNAL_VALUE = /^(pref:|host:|internal:|meta:|pref[a-z])/i;
const INTEREST_PREFIX = /^int[_-]/i;

/** False for a blank or internal value, which must not be shown. */
export function filterInternalProfileValue(value: string): boolean {
  return value.trim() !== '' && !INTERNAL_VALUE.test(value.trim());
}

function humanize(slug: string): string {
  return titleCaseSlug(slug.replace(/^tribe[_-]?/i, '').replace(INTEREST_PREFIX, ''));
}

export function normalizeDisplayInterest(stored: string): string | null {
  if (!filterInternalProfileValue(stored)) return null;

  const value = stored.trim();
  const preset = PRESET_ONBOARDING_INTERESTS.find(
    ({ id, label }) =>
      id === value.replace(INTEREST_PREFIX, '') || label.toLowerCase() === value.toLowerCase(),
  );
  // Only a value with an underscore or hyphen is treated as a slug. Without a preset,
  // "int_street-food" becomes "Street Food", while "street food" stays as typed.
  return preset?.label ?? (/[_-]/.test(value) ? humanize(value) : value);
}

export function normalizeDisplayTribe(stored: string): string | null {
  return filterInternalProfileValue(stored)
    ? (findCatalogTribe(stored)?.name ?? humanize(stored.trim()))
    : null;
}

/** Null for an unknown code, such as "XYZ". Other unknown texts are returned, because they may be names of teams. */
export function normalizeDisplayTeam(stored: string): string | null {
  if (!filterInternalProfileValue(stored)) return null;

  const value = stored.trim();
  const team = getWorldCupTeamByCode(value) ?? getClubTeamByCode(value);
  // Short texts and those made only of capitals, digits and hyphens are taken for codes: "AB-12"
  // gives null, "Red Stars" is kept.
  return team?.label ?? (value.length > 2 && !/^[A-Z0-9-]+$/.test(value) ? value : null);
}

export function resolvePublicProfileTeams(stored: readonly string[]): string[] {
  // Duplicates are removed after normalizing, so a team stored once by code and once by label
  // appears once.
  return uniqueBy(stored.map(normalizeDisplayTeam).filter(isPresent), (name) => name.toLowerCase());
}

export function isProfileVerified(value: unknown): boolean {
  return value === true;
}
