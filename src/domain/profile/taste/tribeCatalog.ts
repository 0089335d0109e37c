/*
 * Builds the tribe catalog once, when the module loads, from the onboarding and supporter tables,
 * and answers lookups, searches and suggestions from it. Profile tribes carry a plain category
 * string, which is mapped back to a group for grouping and discovery buckets. Both searches filter
 * first and then share one grouping helper, which sets the group order and drops empty groups.
 */
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { foldText, foldWords } from '@/core/text/fold';
import { containsAnyWholePhrase } from '@/core/text/words';
import { isPresent, unique } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';

import type { ProfileTribe } from '../profile';
import { SUPPORTER_TRIBES, TRIBE_BUCKET_OVERRIDES, TRIBE_GROUP_IDS, TRIBE_GROUPS } from './tribeTables';
import type { TribeDiscoveryBucket, TribeGroupId } from './tribeTables';

export type CatalogTribe = { id: string; label: string; groupId: TribeGroupId };
export type TribeGroup<Tribe> = { id: TribeGroupId; title: string; tribes: Tribe[] };

/**
 * These ids follow the supporter tribes in every suggestion list. An id that is not in the catalog
 * would drop out silently.
 */
const FAN_TRIBE_IDS = ['tribe-fan-watch-party', 'tribe-fan-football-pub'];
// prettier-ignore
const NEW_YORK_METRO_NAMES = [
  'new york', 'nyc', 'manhattan', 'brooklyn', 'queens', 'bronx', 'staten island',
  'new jersey', 'jersey city', 'hoboken', 'newark',
];
/**
 * Undoes `profileCategory`: the culture group writes `arts_culture`, which comes back as
 * `culture`. The social group writes `other`, which has no entry here and reaches `social` through
 * the fallback in `categoryForTribe`.
 */
const GROUP_BY_CATEGORY = {
  nightlife: 'nightlife',
  music: 'music',
  food: 'food_drink',
  food_drink: 'food_drink',
  sports: 'sports',
  culture: 'culture',
  arts: 'culture',
  arts_culture: 'culture',
} satisfies Record<string, TribeGroupId>;

const ONBOARDING_TRIBES: CatalogTribe[] = TRIBE_GROUP_IDS.flatMap((groupId) =>
  Object.entries(TRIBE_GROUPS[groupId].tribes).map(([id, label]) => ({ id, label, groupId })),
);

/** The member count is a placeholder, because tribe members aren't counted. Don't show it on a screen. */
export function buildProfileTribe(id: string, name: string, category: string): ProfileTribe {
  return { id, name, imageUrl: '', memberCount: 250, category };
}

/**
 * This runs while the module loads and calls `resolveTribeProfileCategory`, declared further down.
 * That works because function declarations are hoisted; a `const` arrow function there would
 * throw.
 */
const PROFILE_TRIBE_CATALOG: readonly ProfileTribe[] = [
  ...ONBOARDING_TRIBES.map(({ id, label, groupId }) =>
    buildProfileTribe(id, label, resolveTribeProfileCategory(groupId)),
  ),
  ...SUPPORTER_TRIBES.map(({ id, name }) => buildProfileTribe(id, name, 'sports')),
];

export function resolveTribeProfileCategory(groupId: string): string {
  return isKeyOf(TRIBE_GROUPS, groupId) ? TRIBE_GROUPS[groupId].profileCategory : 'other';
}

/**
 * The id must match exactly. `findCatalogTribe` accepts other spellings.
 */
export function resolveProfileTribeById(id: string): ProfileTribe | undefined {
  return PROFILE_TRIBE_CATALOG.find((tribe) => tribe.id === id);
}

export function resolveOnboardingTribeById(id: string): CatalogTribe | undefined {
  return ONBOARDING_TRIBES.find((tribe) => tribe.id === id);
}

export function categoryForTribe({ category }: Pick<ProfileTribe, 'category'>): TribeGroupId {
  return isKeyOf(GROUP_BY_CATEGORY, category) ? GROUP_BY_CATEGORY[category] : 'social';
}

export function resolveTribeDiscoveryBuckets(tribe: {
  id: string;
  groupId?: string;
}): readonly TribeDiscoveryBucket[] {
  const known = resolveProfileTribeById(tribe.id);
  // For a catalog tribe the passed `groupId` is ignored. `tribe-trivia-team` has an override,
  // while `tribe-run-club` goes from category `other` to `social` and gets `community`.
  if (known) return TRIBE_BUCKET_OVERRIDES[known.id] ?? TRIBE_GROUPS[categoryForTribe(known)].buckets;
  return isKeyOf(TRIBE_GROUPS, tribe.groupId) ? TRIBE_GROUPS[tribe.groupId].buckets : ['other'];
}

function groupTribes<Tribe>(
  tribes: readonly Tribe[],
  groupOf: (tribe: Tribe) => TribeGroupId,
): TribeGroup<Tribe>[] {
  return TRIBE_GROUP_IDS.map((id) => ({
    id,
    title: TRIBE_GROUPS[id].title,
    tribes: tribes.filter((tribe) => groupOf(tribe) === id),
  })).filter((group) => group.tribes.length > 0);
}

/**
 * The name is searched as stored and as translated, so either wording finds the tribe. A blank
 * search matches everything.
 */
const matchesSearch = (name: string, search: string) =>
  [name, translateKnownCopy(name, t)].some((text) => foldText(text).includes(foldText(search.trim())));

export function filterOnboardingTribeGroups(search = ''): TribeGroup<CatalogTribe>[] {
  const matches = ONBOARDING_TRIBES.filter((tribe) => matchesSearch(tribe.label, search));
  return groupTribes(matches, (tribe) => tribe.groupId);
}

export function filterProfileTribeCatalog(search = ''): TribeGroup<ProfileTribe>[] {
  const matches = PROFILE_TRIBE_CATALOG.filter((tribe) => matchesSearch(tribe.name, search));
  return groupTribes(matches, categoryForTribe);
}

export function suggestProfileTribes(input: {
  nationalTeamCodes?: readonly string[];
  clubTeamCodes?: readonly string[];
  cityName?: string | null;
  limit?: number;
}): ProfileTribe[] {
  const { nationalTeamCodes = [], clubTeamCodes = [], cityName, limit = 6 } = input;
  // Without a team code nothing is suggested, not even the fan tribes.
  if (nationalTeamCodes.length + clubTeamCodes.length === 0) return [];

  // A missing city counts as outside New York. Code `MX` then gives `tribe-mexico-supporters`
  // alone, and inside New York `tribe-mexico-nyc` as well.
  const isInNewYork = containsAnyWholePhrase(foldWords(cityName ?? '', ' '), NEW_YORK_METRO_NAMES);
  const supporters = [
    ...nationalTeamCodes
      .flatMap((code) => SUPPORTER_TRIBES.filter((tribe) => tribe.national === code))
      .filter((tribe) => isInNewYork || !tribe.id.includes('-nyc')),
    ...clubTeamCodes.flatMap((code) => SUPPORTER_TRIBES.filter((tribe) => tribe.club === code)),
  ];
  // The limit cuts from the end, so fan tribes go first: with five supporter tribes and the
  // default of 6, only `tribe-fan-watch-party` is left of the two.
  return unique([...supporters.map((tribe) => tribe.id), ...FAN_TRIBE_IDS])
    .map(resolveProfileTribeById)
    .filter(isPresent)
    .slice(0, limit);
}
