import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { hasMeaningfulProfileUsername, isChosenDisplayName } from '@/domain/profile/displayNames';
import type { Profile } from '@/domain/profile/profile';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { applyWorldCupAnswers, hasWorldCupChoices } from '@/domain/profile/storage/profileRows';
import { normalizeUsernameInput } from '@/domain/profile/usernames';
import { buildWorldCupFieldsInputFromProfile } from '@/domain/sports/preferences/teamPreference';

import { isOtherInterestId, OTHER_INTEREST_ID, PRESET_ONBOARDING_INTERESTS } from './interestCatalog';
import { mergeWorldCupChoices } from './onboardingAnswers';
import { mergePassports, orWhenEmpty } from './onboardingProfileMerge';
import type { OnboardingInterest, OnboardingState, OnboardingVibe } from './onboardingState';
import { isOtherVibeId, OTHER_VIBE_ID } from './vibeCatalog';

function readInterests({ interestClusters }: Profile): OnboardingInterest[] {
  const presets = PRESET_ONBOARDING_INTERESTS.filter(({ id }) =>
    interestClusters.some((cluster) => cluster.id === `int-${id}`),
  );
  const other = interestClusters.find(({ id }) => isOtherInterestId(id));
  return other ? [...presets, { id: OTHER_INTEREST_ID, label: other.label, category: 'other' }] : presets;
}

function readVibes({ vibes }: Profile): OnboardingVibe[] {
  return vibes.map(({ id, label }) => ({ id: isOtherVibeId(id) ? OTHER_VIBE_ID : id, label }));
}

function withIdentity(state: OnboardingState, { id, fanPassport }: Profile): OnboardingState {
  const { displayName, username, location } = fanPassport;
  const city = state.cityKey ? undefined : getSupportedDiscoveryCity(location.locationKey);

  return {
    ...state,
    displayName: state.displayName || (isChosenDisplayName(displayName, id) ? displayName : undefined),
    handle:
      state.handle || (hasMeaningfulProfileUsername(username) ? normalizeUsernameInput(username) : undefined),
    ...(city && { cityKey: city.cityKey, cityName: city.displayName, locationSource: 'featured' }),
  };
}

function withChoices(state: OnboardingState, profile: Profile): OnboardingState {
  const { profileVisibility, fanEnergy } = profile.privacy;
  const tribes = profile.tribes.map(({ id, name }) => ({ id, label: name }));
  const takesTeams = !state.worldCupModeEnabled && hasWorldCupChoices(profile.worldCupTeams);

  return {
    ...(takesTeams ? mergeWorldCupChoices(state, buildWorldCupFieldsInputFromProfile(profile)) : state),
    selectedInterests: orWhenEmpty(state.selectedInterests, readInterests(profile)),
    selectedVibes: orWhenEmpty(state.selectedVibes, readVibes(profile)),
    selectedTribes: orWhenEmpty(state.selectedTribes, tribes),
    languages: orWhenEmpty(state.languages, profile.languages),
    culturePreferences: orWhenEmpty(state.culturePreferences, profile.cultures),
    upForRandomEnabled: state.upForRandomEnabled || profile.upForRandom.enabled,
    // Every new profile starts out public, so only "private" is sure to have been an answer.
    ...(profileVisibility === 'private' && { privacyMode: profileVisibility }),
    ...(fanEnergy.enabled && {
      fanEnergyEnabled: true,
      fanEnergyAnonymous: fanEnergy.shareAnonymizedVenueEnergy,
    }),
    hasResumedChoices: true,
  };
}

/**
 * Fills what this device was never told from the progress that another one saved in the profile. Choices are
 * taken only once: from then on, a missing one is one that the member took back.
 */
export function withAnswersFromProfile(state: OnboardingState, profile: Profile | null): OnboardingState {
  if (!profile) return { ...state, hasResumedChoices: true };
  return withIdentity(state.hasResumedChoices ? state : withChoices(state, profile), profile);
}

/** Until onboarding is finished the profile holds only its earlier answers, which the member may have changed since. */
export function applyAnswersToUnfinishedProfile(stored: Profile, state: OnboardingState): Profile {
  const answers = buildProfileFromOnboardingState(state, stored.id);
  const { displayName, username, location } = mergePassports(
    answers.fanPassport,
    stored.fanPassport,
    stored.id,
  );
  const { interestClusters, tribes, languages, cultures, vibes, upForRandom } = answers;
  const { profileVisibility, fanEnergy } = answers.privacy;

  return {
    ...stored,
    fanPassport: { ...stored.fanPassport, displayName, username, location },
    interestClusters,
    tribes,
    languages,
    cultures,
    vibes,
    upForRandom,
    worldCupTeams: applyWorldCupAnswers(stored.worldCupTeams, state),
    privacy: { ...stored.privacy, profileVisibility, fanEnergy },
  };
}
