import { collapseWhitespace } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';
import { DEFAULT_DISCOVERY_CITY } from '@/domain/geography/discoveryCityAnchor';
import {
  type WorldCupWatchPreferences,
  worldCupPreferenceOptions,
} from '@/domain/sports/preferences/watchPreferences';

import { PRESET_ONBOARDING_INTERESTS } from './interestCatalog';
import type { OnboardingState } from './onboardingState';

// If nothing changes, these functions return the same object, so that the store doesn't notify or save.

type WorldCupField =
  | 'worldCupModeEnabled'
  | 'primaryTeam'
  | 'followedTeams'
  | 'worldCupHostCityKey'
  | 'worldCupHostCityName';

export type WorldCupChoices = { [Field in WorldCupField]?: OnboardingState[Field] | null } & {
  worldCupPreferences?: Partial<WorldCupWatchPreferences> | null;
};

/** The waitlist form uses different words for these two interests. */
const WAITLIST_INTEREST_IDS = new Map([
  ['food & drink', 'food'],
  ['arts & culture', 'culture'],
]);

export function applyWaitlistInterestsPrefill(state: OnboardingState, interests: unknown): OnboardingState {
  if (state.selectedInterests.length > 0) return state;

  const presets = readStringList(interests).map((text) => {
    const words = collapseWhitespace(text).toLowerCase();
    const name = WAITLIST_INTEREST_IDS.get(words) ?? words;
    return PRESET_ONBOARDING_INTERESTS.find(({ id, label }) => id === name || label.toLowerCase() === name);
  });
  const selectedInterests = unique(presets).filter(isPresent);
  return selectedInterests.length > 0 ? { ...state, selectedInterests } : state;
}

export function withDefaultCity(state: OnboardingState): OnboardingState {
  if (state.cityKey?.trim() && state.cityName?.trim()) return state;

  const { cityKey, cityName } = DEFAULT_DISCOVERY_CITY;
  return { ...state, cityKey, cityName, locationSource: 'fallback' };
}

function describeWorldCupChoices(state: OnboardingState): string {
  return JSON.stringify([
    state.worldCupModeEnabled,
    state.primaryTeam?.code,
    state.primaryTeam?.label,
    state.followedTeams.map((team) => team.code),
    state.worldCupHostCityKey,
    state.worldCupHostCityName,
    worldCupPreferenceOptions.map(({ key }) => state.worldCupPreferences[key]),
  ]);
}

export function mergeWorldCupChoices(state: OnboardingState, choices: WorldCupChoices): OnboardingState {
  const merged: OnboardingState = {
    ...state,
    worldCupModeEnabled: choices.worldCupModeEnabled ?? state.worldCupModeEnabled,
    primaryTeam: choices.primaryTeam ?? state.primaryTeam,
    followedTeams: choices.followedTeams ?? state.followedTeams,
    worldCupHostCityKey: choices.worldCupHostCityKey ?? state.worldCupHostCityKey,
    worldCupHostCityName: choices.worldCupHostCityName ?? state.worldCupHostCityName,
    worldCupPreferences: { ...state.worldCupPreferences, ...choices.worldCupPreferences },
  };
  return describeWorldCupChoices(merged) === describeWorldCupChoices(state) ? state : merged;
}
