/*
 * Keeps the member's appearance preference and the colour scheme that results from it. The store
 * starts with the default, `hydrate` replaces it with the stored choice, and `setPreference`
 * applies a new choice before saving it. Both go through `applyPreference`, which also sets the
 * platform override, while a scheme change reported by the platform recomputes just `colorScheme`.
 */
import { create } from 'zustand';

import { isOneOf } from '@/core/values/read';
import { onPlatformSchemeChange } from '@/platform/appearance/schemeChanges';
import {
  type ColorScheme,
  getPlatformScheme,
  overridePlatformScheme,
} from '@/platform/appearance/systemAppearance';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const APPEARANCE_PREFERENCES = ['automatic', 'light', 'dark'] as const;
export type AppearancePreference = (typeof APPEARANCE_PREFERENCES)[number];

export const DEFAULT_APPEARANCE_PREFERENCE: AppearancePreference = 'automatic';
export const APPEARANCE_PREFERENCE_STORAGE_KEY = 'oravine.appearance_v1';

export function isAppearancePreference(value: unknown): value is AppearancePreference {
  return isOneOf(value, APPEARANCE_PREFERENCES);
}

function resolveAppearanceScheme(preference: AppearancePreference): ColorScheme {
  return preference === 'automatic' ? getPlatformScheme() : preference;
}

function applyPreference(preference: AppearancePreference) {
  // While an override is set, the platform reports the override instead of the system's scheme. So remove the override
  // first.
  overridePlatformScheme(preference === 'automatic' ? null : preference);
  return { preference, colorScheme: resolveAppearanceScheme(preference) };
}

interface AppearanceState {
  preference: AppearancePreference;
  colorScheme: ColorScheme;
  hydrated: boolean;
  hydrate: () => Promise<void>;
  setPreference: (preference: AppearancePreference) => Promise<void>;
  refreshAutomaticScheme: () => void;
}

export const useAppearanceStore = create<AppearanceState>((set, get) => ({
  ...applyPreference(DEFAULT_APPEARANCE_PREFERENCE),
  hydrated: false,

  async hydrate() {
    // A failed read, a missing entry and an unknown value all end in `automatic`, and `hydrated`
    // becomes true in each case.
    const stored = await keyValueStorage.getItem(APPEARANCE_PREFERENCE_STORAGE_KEY).catch(() => null);
    set({
      ...applyPreference(isAppearancePreference(stored) ? stored : DEFAULT_APPEARANCE_PREFERENCE),
      hydrated: true,
    });
  },

  async setPreference(preference) {
    set(applyPreference(preference));
    // If the choice can't be stored, it still applies until the app restarts.
    await keyValueStorage.setItem(APPEARANCE_PREFERENCE_STORAGE_KEY, preference).catch(() => {});
  },

  refreshAutomaticScheme() {
    // With `light` or `dark` chosen, this yields the same scheme again, so a change of the
    // system's scheme has no effect.
    set({ colorScheme: resolveAppearanceScheme(get().preference) });
  },
}));

// The action reads state through `get`, so it can be passed as a bare function and still sees the
// latest preference.
onPlatformSchemeChange(useAppearanceStore.getState().refreshAutomaticScheme);
