import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import {
  buildCustomOtherInterestCluster,
  isOtherInterestId,
  mapPresetOnboardingInterest,
} from '@/domain/onboarding/interestCatalog';
import type { OnboardingState, OnboardingTribe } from '@/domain/onboarding/onboardingState';
import {
  buildCustomOtherVibe,
  isOtherVibeId,
  mapPresetOnboardingVibe,
} from '@/domain/onboarding/vibeCatalog';

import type { Profile, ProfileLocation, ProfileTribe } from './profile';
import { ensureProfileUserShape } from './profileShape';
import type { ProfileInput } from './profileShape';
import {
  buildProfileTribe,
  resolveOnboardingTribeById,
  resolveTribeProfileCategory,
} from './taste/tribeCatalog';
import { buildUpForRandomSetting } from './upForRandom';

function mapPicks<Pick extends { id: string; label: string }, Entry>(
  picks: readonly Pick[],
  isOther: (id: string) => boolean,
  mapPreset: (pick: Pick) => Entry,
  buildCustom: (label: string) => Entry | null,
): Entry[] {
  return [
    ...picks.filter(({ id }) => !isOther(id)).map((pick) => mapPreset(pick)),
    ...picks.filter(({ id }) => isOther(id)).flatMap(({ label }) => buildCustom(label) ?? []),
  ];
}

export function mapOnboardingTribe({ id, label, groupId }: OnboardingTribe): ProfileTribe {
  const group = resolveOnboardingTribeById(id)?.groupId ?? groupId;
  return buildProfileTribe(id, label, group ? resolveTribeProfileCategory(group) : 'community');
}

export function resolveOnboardingCityLocation(cityKey?: string, cityName?: string): Partial<ProfileLocation> {
  const city = getSupportedCity(resolveBackendCityKey(cityKey) ?? resolveBackendCityKeyFromName(cityName));
  if (!city) return { city: cityName };
  return { city: city.city, state: city.region, country: city.country, locationKey: city.cityKey };
}

export function mapOnboardingStateToProfileUpdates(state: OnboardingState) {
  return {
    fanPassport: {
      displayName: state.displayName ?? '',
      username: state.handle ?? '',
      // The default city only replaces a missing answer, so don't store it as the member's home.
      location:
        state.locationSource === 'fallback'
          ? {}
          : resolveOnboardingCityLocation(state.cityKey, state.cityName),
    },
    interestClusters: mapPicks(
      state.selectedInterests,
      isOtherInterestId,
      mapPresetOnboardingInterest,
      buildCustomOtherInterestCluster,
    ),
    vibes: mapPicks(state.selectedVibes, isOtherVibeId, mapPresetOnboardingVibe, buildCustomOtherVibe),
    tribes: state.selectedTribes.map(mapOnboardingTribe),
    languages: state.languages.map(({ code, label, isPrimary }) => ({ code, label, isPrimary })),
    cultures: state.culturePreferences.map(({ id, label }) => ({ id, label })),
    privacy: {
      profileVisibility: state.privacyMode,
      fanEnergy: { enabled: state.fanEnergyEnabled, shareAnonymizedVenueEnergy: state.fanEnergyAnonymous },
    },
    upForRandom: buildUpForRandomSetting(state.upForRandomEnabled),
    worldCupTeams: {
      modeEnabled: state.worldCupModeEnabled,
      primaryTeam: state.primaryTeam,
      followedTeams: state.followedTeams,
      hostCityKey: state.worldCupHostCityKey,
      hostCityName: state.worldCupHostCityName,
      preferences: state.worldCupPreferences,
    },
  } satisfies ProfileInput;
}

export function buildProfileFromOnboardingState(state: OnboardingState, userId: string): Profile {
  return ensureProfileUserShape(mapOnboardingStateToProfileUpdates(state), userId);
}
