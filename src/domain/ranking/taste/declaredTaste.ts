/*
 * Merges what a member states in the profile with the answers given at onboarding into one plain
 * taste object, and answers questions about it. resolveDeclaredTaste comes first and gives
 * interests, tribes and cultures an id and a label, which ranking then works with. The city
 * helpers need only the preferred city fields, so they accept a whole DeclaredTaste as well. City
 * answers are kept per preference object, the only state held here.
 */
import type { CityReference } from '@/domain/geography/cityTypes';
import { matchesDiscoveryPreferenceCity } from '@/domain/geography/scope/regionMatching';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import type { Profile } from '@/domain/profile/profile';

import { memoizeByObject } from '../memoizeByObject';

type TasteProfile = Partial<
  Pick<
    Profile,
    | 'interestClusters'
    | 'tribes'
    | 'languages'
    | 'cultures'
    | 'scenePassport'
    | 'worldCupTeams'
    | 'upForRandom'
    | 'vibes'
  >
> & { fanPassport?: { location?: { city?: string } } };

type TasteAnswers = Partial<
  Pick<
    OnboardingState,
    | 'selectedInterests'
    | 'selectedTribes'
    | 'culturePreferences'
    | 'followedTeams'
    | 'primaryTeam'
    | 'upForRandomEnabled'
    | 'worldCupModeEnabled'
  >
>;

export interface PreferredCity {
  cityName?: string | null;
  backendCityKey?: string | null;
}

export interface TasteSources extends PreferredCity {
  profile?: TasteProfile | null;
  onboarding?: TasteAnswers | null;
}

export type Labelled = { id: string; label: string };
export type Categorised = Labelled & { category?: string };

export interface DeclaredTaste extends PreferredCity {
  interestClusters: Categorised[];
  tribes: Categorised[];
  languages: { code: string; label: string }[];
  cultures: Labelled[];
}

export function resolveDeclaredTaste({
  profile,
  onboarding,
  cityName,
  backendCityKey,
}: TasteSources): DeclaredTaste {
  // Interests, tribes and cultures each take the profile list if it has entries, and otherwise the
  // onboarding list. The two are not merged, so one saved interest hides all those picked at
  // onboarding.
  const interests = profile?.interestClusters?.length
    ? profile.interestClusters
    : (onboarding?.selectedInterests ?? []);
  // Languages come from the profile alone. A profile tribe's name and an onboarding tribe's
  // groupId move to the shared keys label and category.
  return {
    interestClusters: interests.map(({ id, label, category }) => ({ id, label, category })),
    tribes: profile?.tribes?.length
      ? profile.tribes.map(({ id, name, category }) => ({ id, label: name, category }))
      : (onboarding?.selectedTribes ?? []).map(({ id, label, groupId }) => ({
          id,
          label,
          category: groupId,
        })),
    languages: (profile?.languages ?? []).map(({ code, label }) => ({ code, label })),
    cultures: profile?.cultures?.length ? profile.cultures : (onboarding?.culturePreferences ?? []),
    cityName: cityName ?? profile?.fanPassport?.location?.city,
    backendCityKey,
  };
}

export function hasDeclaredTaste({ interestClusters, tribes, languages, cultures }: DeclaredTaste): boolean {
  return [interestClusters, tribes, languages, cultures].some((list) => list.length > 0);
}

export function lookUpInterest<Value>(
  table: ReadonlyMap<string, Value>,
  interest: Pick<Categorised, 'id' | 'category'>,
): Value | undefined {
  // The id is tried first and the category only if that finds nothing. The prefix is removed only
  // at the start, so 'int-music' is looked up as 'music'.
  return table.get(interest.id.replace(/^int-/, '')) ?? table.get(interest.category ?? '');
}

const cityAnswersOf = memoizeByObject((_preference: PreferredCity) => new Map<string, boolean>());

/** A feed contains only a few different cities, so this caches the result for each. */
export function isInPreferredCity(place: CityReference, preference: PreferredCity): boolean {
  const answers = cityAnswersOf(preference);
  const key = `${place.cityKey ?? ''}|${place.cityName ?? ''}`;
  // Only a missing answer falls through the ??, so a stored false counts and is not worked out
  // again.
  const answer = answers.get(key) ?? matchesDiscoveryPreferenceCity(place, preference);
  answers.set(key, answer);
  return answer;
}

export function preferredCityLabel({ cityName, backendCityKey }: PreferredCity): string {
  return cityName ?? backendCityKey ?? 'selected city';
}
