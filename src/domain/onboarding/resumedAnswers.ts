/*
 * Lets a member continue onboarding with what the profile already holds, and prepares the later
 * save. The profile is first translated back into onboarding answers, then merged with the answers
 * on this device, and the profile's own answers are kept in the state as the new baseline. For
 * saving, that baseline and the current state are both turned into profiles, so that the caller
 * can compare them.
 */
import { mergeEdits } from '@/core/values/edits';
import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { hasMeaningfulProfileUsername, isChosenDisplayName } from '@/domain/profile/displayNames';
import type { Profile } from '@/domain/profile/profile';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { normalizeUsernameInput } from '@/domain/profile/usernames';
import { buildWorldCupFieldsInputFromProfile } from '@/domain/sports/preferences/teamPreference';

import { isOtherInterestId, OTHER_INTEREST_ID, PRESET_ONBOARDING_INTERESTS } from './interestCatalog';
import { mergeWorldCupChoices } from './onboardingAnswers';
import {
  buildDefaultOnboardingState,
  type OnboardingInterest,
  type OnboardingState,
  type OnboardingVibe,
  pickProfileAnswers,
  type ProfileAnswers,
} from './onboardingState';
import { isOtherVibeId, OTHER_VIBE_ID } from './vibeCatalog';

function readInterests({ interestClusters }: Profile): OnboardingInterest[] {
  // Filtering the catalog gives catalog order, whatever order the profile has. A preset "music" is
  // matched by the cluster id "int-music".
  const presets = PRESET_ONBOARDING_INTERESTS.filter(({ id }) =>
    interestClusters.some((cluster) => cluster.id === `int-${id}`),
  );
  // The form has a single entry for the member's own interest, so only the first such cluster is
  // taken up.
  const other = interestClusters.find(({ id }) => isOtherInterestId(id));
  return other ? [...presets, { id: OTHER_INTEREST_ID, label: other.label, category: 'other' }] : presets;
}

function readVibes({ vibes }: Profile): OnboardingVibe[] {
  // A custom id such as "vibe-other-chess" goes back to the form's "other" entry, with the
  // member's words kept as the label. Vibes keep the profile's order.
  return vibes.map(({ id, label }) => ({ id: isOtherVibeId(id) ? OTHER_VIBE_ID : id, label }));
}

function readProfileAnswers(profile: Profile): ProfileAnswers {
  const { fanPassport, privacy, languages, cultures, upForRandom } = profile;
  const { displayName, username, location } = fanPassport;
  // Also supplies the anonymity setting while fan energy is off; the profile's own flag is then
  // ignored.
  const defaults = buildDefaultOnboardingState();
  const city = getSupportedDiscoveryCity(location.locationKey);

  // The picking drops the fields that aren't profile answers, such as the step number that comes
  // along with the defaults.
  return pickProfileAnswers({
    ...mergeWorldCupChoices(defaults, buildWorldCupFieldsInputFromProfile(profile)),
    displayName: isChosenDisplayName(displayName, profile.id) ? displayName : undefined,
    handle: hasMeaningfulProfileUsername(username) ? normalizeUsernameInput(username) : undefined,
    ...(city && { cityKey: city.cityKey, cityName: city.displayName, locationSource: 'featured' }),
    selectedInterests: readInterests(profile),
    selectedVibes: readVibes(profile),
    selectedTribes: profile.tribes.map(({ id, name }) => ({ id, label: name })),
    languages,
    culturePreferences: cultures,
    privacyMode: privacy.profileVisibility,
    fanEnergyEnabled: privacy.fanEnergy.enabled,
    fanEnergyAnonymous: privacy.fanEnergy.enabled
      ? privacy.fanEnergy.shareAnonymizedVenueEnergy
      : defaults.fanEnergyAnonymous,
    upForRandomEnabled: upForRandom.enabled,
  });
}

/** Merges the answers given on this device into the profile's answers, which another device may have saved. */
export function withAnswersFromProfile(
  state: OnboardingState,
  profile: Profile | null,
  { wasFinished = false } = {},
): OnboardingState {
  if (!profile) return state;
  const storedAnswers = readProfileAnswers(profile);
  const defaults = pickProfileAnswers(buildDefaultOnboardingState());
  // Every new profile is public by default, so "public" isn't the member's own answer yet.
  const isUnasked = !state.storedAnswers && !wasFinished && storedAnswers.privacyMode === 'public';
  // The form then starts from the onboarding default, "event_only", instead of a "public" that
  // nobody chose.
  const resumed = isUnasked ? { ...storedAnswers, privacyMode: defaults.privacyMode } : storedAnswers;
  // The middle argument is the baseline against which this device's answers are compared. Until a
  // profile has been loaded, the defaults serve as that baseline.
  const answers = mergeEdits(resumed, { ...defaults, ...state.storedAnswers }, pickProfileAnswers(state));
  // Keeps the profile's real answers, not the resumed ones. If "public" was replaced by
  // "event_only" above, the two now differ, so the choice counts as something to save.
  return { ...state, ...answers, storedAnswers };
}

export function buildProfileEdit(
  state: OnboardingState,
  userId: string,
): { profile: Profile; before: Profile } {
  // Built by the same function as the edited profile, so a difference between the two comes from
  // the answers and not from the way they are converted.
  const before = { ...buildDefaultOnboardingState(), ...state.storedAnswers };
  return {
    profile: buildProfileFromOnboardingState(state, userId),
    before: buildProfileFromOnboardingState(before, userId),
  };
}
