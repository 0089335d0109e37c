import { featureFlags } from '@config/featureFlags';

import { trimToEmpty } from '@/core/text/trim';
import { hasMeaningfulProfileUsername, isChosenDisplayName } from '@/domain/profile/displayNames';
import type { FanPassport, Profile, ProfilePrivacy } from '@/domain/profile/profile';
import { hasHomeCity, mergeProfileLocationFields } from '@/domain/profile/profileLocation';
import { ensureProfileUserShape } from '@/domain/profile/profileShape';
import { hasWorldCupChoices } from '@/domain/profile/storage/profileRows';
import { encodeProfileScenePassport } from '@/domain/profile/taste/scenePassport';
import { USERNAME_MIN_LENGTH } from '@/domain/profile/usernames';
import type { ProfileWorldCupTeams } from '@/domain/sports/preferences/teamPreference';

import type { OnboardingState } from './onboardingState';

export function onboardingStateHasFanPassportSelections(state: OnboardingState): boolean {
  const hasIdentity =
    trimToEmpty(state.displayName) !== '' && trimToEmpty(state.handle).length >= USERNAME_MIN_LENGTH;
  return (
    hasIdentity ||
    state.selectedInterests.length > 0 ||
    state.selectedTribes.length > 0 ||
    hasHomeCity({ city: state.cityName })
  );
}

export function backendFanPassportLooksEmpty(profile: Profile | null | undefined): boolean {
  return (
    !profile ||
    (profile.interestClusters.length === 0 &&
      profile.tribes.length === 0 &&
      !hasHomeCity(profile.fanPassport.location))
  );
}

const orWhenEmpty = <T>(list: T[], fallback: T[]) => (list.length > 0 ? list : fallback);

function mergePassports(loaded: FanPassport, fallback: FanPassport, userId: string): FanPassport {
  const names = [loaded.displayName, fallback.displayName];
  const usernames = [loaded.username, fallback.username];
  return {
    ...loaded,
    displayName: names.find((name) => isChosenDisplayName(name, userId)) ?? loaded.displayName,
    username: usernames.find(hasMeaningfulProfileUsername) ?? loaded.username,
    avatarUrl: loaded.avatarUrl ?? fallback.avatarUrl,
    location: mergeProfileLocationFields(loaded.location, fallback.location),
  };
}

function mergeTeams(loaded: ProfileWorldCupTeams, fallback: ProfileWorldCupTeams): ProfileWorldCupTeams {
  if (featureFlags.worldCupProfileSourceOfTruth || !fallback.modeEnabled) {
    return hasWorldCupChoices(loaded) ? loaded : { ...loaded, ...fallback };
  }
  return {
    ...loaded,
    ...fallback,
    clubTeams: orWhenEmpty(loaded.clubTeams ?? [], fallback.clubTeams ?? []),
    primaryClubTeam: loaded.primaryClubTeam ?? fallback.primaryClubTeam,
    teamAlertSettings: loaded.teamAlertSettings ?? fallback.teamAlertSettings,
  };
}

/**
 * Onboarding can make a public profile more private, but never the reverse. If the profile was already filled in, only
 * the answer "private" is used. The answer "event_only" is the default, so the member might not have chosen it.
 */
function mergePrivacy(loaded: Profile, fallback: ProfilePrivacy): ProfilePrivacy {
  const { privacy } = loaded;
  const narrows =
    privacy.profileVisibility === 'public' &&
    (fallback.profileVisibility === 'private' || backendFanPassportLooksEmpty(loaded));
  return {
    ...privacy,
    profileVisibility: narrows ? fallback.profileVisibility : privacy.profileVisibility,
    fanEnergy: privacy.fanEnergy.enabled ? privacy.fanEnergy : fallback.fanEnergy,
  };
}

export function mergeProfileWithOnboardingFallback(
  loaded: Profile | null | undefined,
  fallback: Profile | null | undefined,
): Profile | null {
  if (!loaded || !fallback) return loaded ?? fallback ?? null;

  const hasScenePassport = encodeProfileScenePassport(loaded.scenePassport).length > 0;
  return ensureProfileUserShape({
    ...loaded,
    fanPassport: mergePassports(loaded.fanPassport, fallback.fanPassport, loaded.id),
    interestClusters: orWhenEmpty(loaded.interestClusters, fallback.interestClusters),
    tribes: orWhenEmpty(loaded.tribes, fallback.tribes),
    languages: orWhenEmpty(loaded.languages, fallback.languages),
    cultures: orWhenEmpty(loaded.cultures, fallback.cultures),
    vibes: orWhenEmpty(loaded.vibes, fallback.vibes),
    worldCupTeams: mergeTeams(loaded.worldCupTeams, fallback.worldCupTeams),
    scenePassport: hasScenePassport ? loaded.scenePassport : fallback.scenePassport,
    privacy: mergePrivacy(loaded, fallback.privacy),
  });
}
