import { create } from 'zustand';

import { trimToNull } from '@/core/text/trim';
import { parseJson } from '@/core/values/read';
import {
  DEFAULT_V4_CARD_PREFERENCES,
  normalizeV4CardPreferences,
  parseV4CardPreferences,
  serializeV4CardPreferences,
  type V4CardPreferences,
} from '@/domain/settings/cardPreferences';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

/** Never change the "1", which is part of the key. The format's version is stored in the value. */
export function v4CardPreferencesStorageKey(ownerId: string): string {
  return `@oravine/v4-card-preferences/1/${encodeURIComponent(ownerId)}`;
}

interface CardPreferencesState {
  ownerId: string | null;
  hydrated: boolean;
  saving: boolean;
  error: 'read' | 'write' | null;
  preferences: V4CardPreferences;
  hydrateForOwner: (ownerId: string | null | undefined) => Promise<void>;
  setPreferences: (change: Partial<V4CardPreferences>) => Promise<boolean>;
}

const UNLOADED = { hydrated: false, saving: false, error: null, preferences: DEFAULT_V4_CARD_PREFERENCES };

export const useV4CardPreferencesStore = create<CardPreferencesState>((set, get) => {
  let latestLoad = 0;

  return {
    ...UNLOADED,
    ownerId: null,

    async hydrateForOwner(id) {
      const ownerId = trimToNull(id);
      if (get().hydrated && get().ownerId === ownerId) return;

      const load = ++latestLoad;
      set({ ...UNLOADED, ownerId, hydrated: ownerId === null });
      if (ownerId === null) return;

      try {
        const stored = parseJson(await keyValueStorage.getItem(v4CardPreferencesStorageKey(ownerId)));
        const preferences = parseV4CardPreferences(stored) ?? DEFAULT_V4_CARD_PREFERENCES;
        if (load === latestLoad) set({ preferences, hydrated: true });
      } catch {
        if (load === latestLoad) set({ error: 'read', hydrated: true });
      }
    },

    async setPreferences(change) {
      const { hydrated, saving, ownerId, preferences: previous } = get();
      if (!hydrated || saving) return false;

      const load = latestLoad;
      const preferences = normalizeV4CardPreferences({ ...previous, ...change });
      set({ preferences, saving: true, error: null });

      try {
        if (ownerId)
          await keyValueStorage.setItem(
            v4CardPreferencesStorageKey(ownerId),
            serializeV4CardPreferences(preferences),
          );
      } catch {
        if (load === latestLoad) set({ preferences: previous, saving: false, error: 'write' });
        return false;
      }
      if (load !== latestLoad) return false;
      set({ saving: false });
      return true;
    },
  };
});
