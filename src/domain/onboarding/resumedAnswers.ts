import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { hasMeaningfulProfileDisplayName, hasMeaningfulProfileUsername } from '@/domain/profile/displayNames';
import { generateFunDisplayAlias } from '@/domain/profile/funAlias';
import type { Profile } from '@/domain/profile/profile';
import { normalizeUsernameInput } from '@/domain/profile/usernames';

import { isOtherInterestId, OTHER_INTEREST_ID, PRESET_ONBOARDING_INTERESTS } from './interestCatalog';
import type { OnboardingInterest, OnboardingState } from './onboardingState';

function readInterests({ interestClusters }: Profile): OnboardingInterest[] {
  const presets = PRESET_ONBOARDING_INTERESTS.filter(({ id }) =>
    interestClusters.some((cluster) => cluster.id === `int-${id}`),
  );
  const other = interestClusters.find(({ id }) => isOtherInterestId(id));
  return other ? [...presets, { id: OTHER_INTEREST_ID, label: other.label, category: 'other' }] : presets;
}

/** Fills what this device was never told from the progress that another one saved in the profile. */
export function withAnswersFromProfile(state: OnboardingState, profile: Profile): OnboardingState {
  const { displayName, username, location } = profile.fanPassport;
  const isNameChosen =
    hasMeaningfulProfileDisplayName(displayName) && displayName !== generateFunDisplayAlias(profile.id);
  const city = state.cityKey ? undefined : getSupportedDiscoveryCity(location.locationKey);

  return {
    ...state,
    displayName: state.displayName || (isNameChosen ? displayName : undefined),
    handle:
      state.handle || (hasMeaningfulProfileUsername(username) ? normalizeUsernameInput(username) : undefined),
    selectedInterests: state.selectedInterests.length > 0 ? state.selectedInterests : readInterests(profile),
    ...(city && { cityKey: city.cityKey, cityName: city.displayName, locationSource: 'featured' }),
  };
}
