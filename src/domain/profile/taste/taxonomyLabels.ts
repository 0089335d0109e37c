/*
 * Resolves stored culture and tribe ids to a canonical id with a display name. Cultures go through
 * an alias table and then the onboarding options, tribes through a normalised id and then the
 * catalog, and both fall back to a name made from the slug. Cultures are deduplicated and compared
 * by resolved id, so aliases count as equal.
 */
import { foldWords } from '@/core/text/fold';
import { uniqueBy } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { PROFILE_CULTURE_OPTIONS } from '@/domain/onboarding/profileOptions';

import { titleCaseSlug } from '../displayNames';
import type { ProfileCulture, ProfileTribe } from '../profile';
import { resolveProfileTribeById } from './tribeCatalog';

/**
 * Keys must be lower case, because the lookup lower-cases the id first.
 */
const CULTURE_ALIASES = {
  'culture-euro': 'culture-euro-football',
  'culture-euro-football': 'culture-euro-football',
  'spanish-events': 'culture-euro-football',
  'european-culture': 'culture-euro-football',
  'latino-nightlife': 'culture-latam',
  'culture-latam': 'culture-latam',
};

function humanizeSlug(slug: string): string {
  return titleCaseSlug(slug.replace(/^culture[_-]?/i, '').replace(/^tribe[_-]?/i, ''));
}

export function resolveCulturePreferenceLabel(cultureId: string): ProfileCulture {
  const trimmed = cultureId.trim();
  const alias = trimmed.toLowerCase();
  // An id without an alias keeps its case and is only trimmed.
  const id = isKeyOf(CULTURE_ALIASES, alias) ? CULTURE_ALIASES[alias] : trimmed;
  return {
    id,
    label: PROFILE_CULTURE_OPTIONS.find((option) => option.id === id)?.label ?? humanizeSlug(trimmed),
  };
}

export function dedupeCulturePreferences(cultures: readonly { id: string }[]): ProfileCulture[] {
  return uniqueBy(
    cultures.map(({ id }) => resolveCulturePreferenceLabel(id)),
    ({ id }) => id,
  );
}

export function culturePreferenceIdsEqual(one: string, other: string): boolean {
  return resolveCulturePreferenceLabel(one).id === resolveCulturePreferenceLabel(other).id;
}

/** Finds a catalog tribe by any form of its id: with or without the prefix, and with dashes, underscores or spaces. */
export function findCatalogTribe(storedId: string): ProfileTribe | undefined {
  // The prefix is cut off before folding and put back afterwards, so `fan_watch_party` and
  // `tribe_fan_watch_party` both become `tribe-fan-watch-party`.
  return resolveProfileTribeById(`tribe-${foldWords(storedId.trim().replace(/^tribe[\s_-]?/i, ''), '-')}`);
}

export function resolveFollowedTribeLabel(tribeId: string): { id: string; name: string } {
  const tribe = findCatalogTribe(tribeId);
  // An unknown id is returned untouched.
  return tribe ? { id: tribe.id, name: tribe.name } : { id: tribeId, name: humanizeSlug(tribeId.trim()) };
}
