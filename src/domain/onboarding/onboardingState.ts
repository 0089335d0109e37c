/*
 * Defines the answers and progress that onboarding keeps for a member, and the state in which a
 * new member starts. Part of the state mirrors the member's profile; the rest, such as the current
 * step, the half-typed names and the location permission, concerns only the onboarding run. A
 * fixed field list draws that line, and both the type and the picking function derive from it, so
 * they can't drift apart. The stored copy of the profile's answers has the same shape, which lets
 * edits be found by comparing the two.
 */
import type { ProfileVisibility } from '@/domain/profile/privacyMode';
import {
  DEFAULT_WORLD_CUP_WATCH_PREFERENCES,
  type WorldCupWatchPreferences,
} from '@/domain/sports/preferences/watchPreferences';

export const ONBOARDING_DEFAULT_VERSION = 'v1';

export type OnboardingInterest = { id: string; label: string; category: string };
export type OnboardingTribe = { id: string; label: string; groupId?: string };
export type OnboardingVibe = { id: string; label: string };
export type OnboardingLanguage = { code: string; label: string; isPrimary?: boolean };
export type OnboardingCulturePreference = { id: string; label: string };
export type OnboardingTeam = { code: string; label: string; flagEmoji?: string };
export type OnboardingLocationSource = 'gps' | 'search' | 'featured' | 'host_city' | 'manual' | 'fallback';
export type OnboardingLocationPermissionStatus = 'granted' | 'denied' | 'skipped';
export type OnboardingLocationAccuracy = 'precise' | 'approximate' | 'unknown';

export type OnboardingCity = { cityKey: string; cityName: string; countryCode?: string };
export type OnboardingCityOption = OnboardingCity & { source: OnboardingLocationSource };

export type OnboardingState = {
  /**
   * Counts from 1: step 1 is the first entry of the launch steps.
   */
  currentStep: number;
  displayName?: string;
  /** Lower case, without "@" at the start. */
  handle?: string;
  /** The name and the username as typed so far. Each is removed once it has become an answer. */
  typedDisplayName?: string;
  typedHandle?: string;
  /** In this list and the next, the entry "other" has the member's own words as its label. */
  selectedInterests: OnboardingInterest[];
  selectedVibes: OnboardingVibe[];
  selectedTribes: OnboardingTribe[];
  languages: OnboardingLanguage[];
  culturePreferences: OnboardingCulturePreference[];
  privacyMode: ProfileVisibility;
  fanEnergyEnabled: boolean;
  /**
   * Matters only while fan energy is enabled; a profile with fan energy off is read back with the
   * default here.
   */
  fanEnergyAnonymous: boolean;
  upForRandomEnabled: boolean;
  worldCupModeEnabled: boolean;
  primaryTeam?: OnboardingTeam;
  /** May include the primary team. */
  followedTeams: OnboardingTeam[];
  worldCupHostCityKey?: string;
  worldCupHostCityName?: string;
  worldCupPreferences: WorldCupWatchPreferences;
  cityKey?: string;
  cityName?: string;
  locationSource?: OnboardingLocationSource;
  locationPermissionStatus?: OnboardingLocationPermissionStatus;
  locationPermissionAskedAt?: string;
  locationPermissionAcknowledgedAt?: string;
  lastKnownLatitude?: number;
  lastKnownLongitude?: number;
  locationAccuracy?: OnboardingLocationAccuracy;
  /** The profile's answers when they were last loaded or saved. Saving sends only the fields that differ from these. */
  storedAnswers?: Partial<ProfileAnswers>;
  completedAt?: string;
  onboardingVersion: string;
};

/**
 * The compiler rejects a name that isn't a field of the state, but it doesn't report a new field
 * that was left out. Such a field would be neither resumed from the profile nor part of the stored
 * answers.
 */
const PROFILE_ANSWERS = [
  'displayName',
  'handle',
  'selectedInterests',
  'selectedVibes',
  'selectedTribes',
  'languages',
  'culturePreferences',
  'privacyMode',
  'fanEnergyEnabled',
  'fanEnergyAnonymous',
  'upForRandomEnabled',
  'worldCupModeEnabled',
  'primaryTeam',
  'followedTeams',
  'worldCupHostCityKey',
  'worldCupHostCityName',
  'worldCupPreferences',
  'cityKey',
  'cityName',
  'locationSource',
] as const satisfies readonly (keyof OnboardingState)[];

export type ProfileAnswers = Pick<OnboardingState, (typeof PROFILE_ANSWERS)[number]>;

export function pickProfileAnswers(state: OnboardingState): ProfileAnswers {
  // Each listed field becomes a key, even if its value is undefined. Spreading the result over
  // another state therefore also clears answers that are unset here, such as a missing city.
  return Object.fromEntries(PROFILE_ANSWERS.map((field) => [field, state[field]])) as ProfileAnswers;
}

/**
 * These values do more than start a new member: they replace damaged stored fields, and they are
 * the baseline for finding edits before a profile has been loaded. Changing a default therefore
 * also changes what counts as an edit. Each call returns new arrays and a new preferences object,
 * so callers don't share them.
 */
export function buildDefaultOnboardingState(): OnboardingState {
  return {
    currentStep: 1,
    selectedInterests: [],
    selectedVibes: [],
    selectedTribes: [],
    languages: [],
    culturePreferences: [],
    privacyMode: 'event_only',
    fanEnergyEnabled: false,
    fanEnergyAnonymous: true,
    upForRandomEnabled: false,
    worldCupModeEnabled: false,
    followedTeams: [],
    worldCupPreferences: { ...DEFAULT_WORLD_CUP_WATCH_PREFERENCES },
    onboardingVersion: ONBOARDING_DEFAULT_VERSION,
  };
}
