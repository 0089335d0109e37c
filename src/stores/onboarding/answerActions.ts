import type { Coordinates } from '@/core/geo/distance';
import { nowIso } from '@/core/time/instants';
import { readIdentityDraft } from '@/domain/onboarding/identityBasics';
import { mergeWorldCupChoices, type WorldCupChoices } from '@/domain/onboarding/onboardingAnswers';
import {
  type OnboardingCityOption,
  type OnboardingCulturePreference,
  type OnboardingInterest,
  type OnboardingLanguage,
  type OnboardingLocationAccuracy,
  type OnboardingLocationPermissionStatus,
  type OnboardingState,
  type OnboardingTeam,
  type OnboardingTribe,
  type OnboardingVibe,
  pickProfileAnswers,
} from '@/domain/onboarding/onboardingState';
import { OTHER_ENTRY_ID, OTHER_ENTRY_LABEL } from '@/domain/onboarding/otherEntry';
import { withAnswersFromProfile } from '@/domain/onboarding/resumedAnswers';
import type { ProfileVisibility } from '@/domain/profile/privacyMode';
import type { Profile } from '@/domain/profile/profile';
import { isSuggestedUsername, suggestUsername } from '@/domain/profile/usernames';
import type { WorldCupPreferenceKey } from '@/domain/sports/preferences/watchPreferences';

const OTHER_VIBE: OnboardingVibe = { id: OTHER_ENTRY_ID, label: OTHER_ENTRY_LABEL };
const OTHER_INTEREST: OnboardingInterest = { ...OTHER_VIBE, category: 'other' };

function toggle<Entry>(entries: readonly Entry[], entry: Entry, key: keyof Entry): Entry[] {
  const others = entries.filter((other) => other[key] !== entry[key]);
  return others.length < entries.length ? others : [...entries, entry];
}

function relabelOther<Entry extends { id: string; label: string }>(
  entries: readonly Entry[],
  label: string,
): Entry[] {
  return entries.map((entry) => (entry.id === OTHER_ENTRY_ID ? { ...entry, label } : entry));
}

export function createAnswerActions(read: () => OnboardingState, write: (state: OnboardingState) => void) {
  const answer = (fields: Partial<OnboardingState>) => write({ ...read(), ...fields });

  return {
    setCurrentStep: (currentStep: number) => answer({ currentStep }),
    adoptProfileAnswers: (profile: Profile | null, options?: { wasFinished: boolean }) =>
      write(withAnswersFromProfile(read(), profile, options)),
    /** Answers that were given after `saved` was sent still count as unsaved. */
    rememberSavedAnswers: (saved: OnboardingState) => answer({ storedAnswers: pickProfileAnswers(saved) }),
    /** Decides here about the username, because a phone can fill in both fields before the form renders again. */
    typeDisplayName(typedDisplayName: string) {
      const { handle, displayName } = readIdentityDraft(read());
      const isSuggested = isSuggestedUsername(handle, displayName);
      answer({ typedDisplayName, ...(isSuggested && { typedHandle: suggestUsername(typedDisplayName) }) });
    },
    typeHandle: (typedHandle: string) => answer({ typedHandle }),
    setDisplayName: (displayName: string) => answer({ displayName, typedDisplayName: undefined }),
    setHandle: (handle: string) => answer({ handle, typedHandle: undefined }),
    setCity: ({ cityKey, cityName, source }: OnboardingCityOption) =>
      answer({ cityKey, cityName, locationSource: source }),

    acknowledgeLocationPermission(
      status: OnboardingLocationPermissionStatus,
      coordinates?: Coordinates | null,
      accuracy: OnboardingLocationAccuracy = 'precise',
    ) {
      const now = nowIso();
      answer({
        locationPermissionStatus: status,
        locationPermissionAskedAt: now,
        locationPermissionAcknowledgedAt: now,
        ...(coordinates && {
          lastKnownLatitude: coordinates.latitude,
          lastKnownLongitude: coordinates.longitude,
          locationAccuracy: accuracy,
        }),
      });
    },

    toggleInterest(interest: OnboardingInterest) {
      const entry = interest.id === OTHER_ENTRY_ID ? OTHER_INTEREST : interest;
      answer({ selectedInterests: toggle(read().selectedInterests, entry, 'id') });
    },
    toggleVibe({ id, label }: OnboardingVibe) {
      const entry = id === OTHER_ENTRY_ID ? OTHER_VIBE : { id, label };
      answer({ selectedVibes: toggle(read().selectedVibes, entry, 'id') });
    },
    setOtherInterestLabel: (label: string) =>
      answer({ selectedInterests: relabelOther(read().selectedInterests, label) }),
    setOtherVibeLabel: (label: string) =>
      answer({ selectedVibes: relabelOther(read().selectedVibes, label) }),
    toggleTribe: (tribe: OnboardingTribe) =>
      answer({ selectedTribes: toggle(read().selectedTribes, tribe, 'id') }),
    toggleLanguage: (language: OnboardingLanguage) =>
      answer({ languages: toggle(read().languages, language, 'code') }),
    toggleCulturePreference: (culture: OnboardingCulturePreference) =>
      answer({ culturePreferences: toggle(read().culturePreferences, culture, 'id') }),

    setPrivacyMode: (privacyMode: ProfileVisibility) => answer({ privacyMode }),
    setFanEnergyEnabled: (fanEnergyEnabled: boolean) => answer({ fanEnergyEnabled }),
    setFanEnergyAnonymous: (fanEnergyAnonymous: boolean) => answer({ fanEnergyAnonymous }),
    setUpForRandomEnabled: (upForRandomEnabled: boolean) => answer({ upForRandomEnabled }),

    setWorldCupModeEnabled: (worldCupModeEnabled: boolean) => answer({ worldCupModeEnabled }),
    setWorldCupHostCity: ({ cityKey, cityName }: OnboardingCityOption) =>
      answer({ worldCupHostCityKey: cityKey, worldCupHostCityName: cityName }),
    setPrimaryTeam: (primaryTeam: OnboardingTeam) => answer({ primaryTeam }),
    toggleFollowedTeam: (team: OnboardingTeam) =>
      answer({ followedTeams: toggle(read().followedTeams, team, 'code') }),
    toggleWorldCupPreference(key: WorldCupPreferenceKey) {
      const preferences = read().worldCupPreferences;
      answer({ worldCupPreferences: { ...preferences, [key]: !preferences[key] } });
    },
    applyWorldCupFromFanPassport: (choices: WorldCupChoices) => write(mergeWorldCupChoices(read(), choices)),
  };
}

export type AnswerActions = ReturnType<typeof createAnswerActions>;
