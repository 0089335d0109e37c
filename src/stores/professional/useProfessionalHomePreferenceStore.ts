import { create } from 'zustand';

import { raceTimeout } from '@/core/async/timeout';
import { trimToNull } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import { parseJson } from '@/core/values/read';
import {
  parseStoredProfessionalHome,
  professionalHomeStorageKey,
  type ProfessionalHomeSelection,
  serializeProfessionalHomeSelection,
} from '@/domain/professional/professionalHomes';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

const READ_WITHIN_MS = 2 * SECOND_MS;

interface ProfessionalHomePreference {
  ownerId: string | null;
  hydrated: boolean;
  /** Once `hydrated` is true, null means the personal home. */
  selection: ProfessionalHomeSelection | null;
  error: 'read' | 'write' | null;
  /** The member is visiting the personal home without changing their choice. */
  isExploring: boolean;
  hydrateForOwner: (ownerId: string | null | undefined) => Promise<void>;
  choose: (selection: ProfessionalHomeSelection) => Promise<boolean>;
  setExploring: (isExploring: boolean) => void;
  /** Clears only the memory. The choice stays on the device for the member's next sign-in. */
  reset: () => void;
}

const UNLOADED = { ownerId: null, hydrated: false, selection: null, error: null, isExploring: false };

/** The home that the member uses: their personal one, or that of a profile they manage. */
export const useProfessionalHomePreferenceStore = create<ProfessionalHomePreference>((set, get) => {
  let latestLoad = 0;

  return {
    ...UNLOADED,

    async hydrateForOwner(id) {
      const ownerId = trimToNull(id);
      if (get().hydrated && get().ownerId === ownerId) return;

      const load = ++latestLoad;
      set({ ...UNLOADED, ownerId, hydrated: ownerId === null });
      if (ownerId === null) return;

      const settle = (result: Partial<ProfessionalHomePreference>) => {
        if (load === latestLoad) set({ ...result, hydrated: true });
      };
      try {
        const read = keyValueStorage.getItem(professionalHomeStorageKey(ownerId));
        const text = await raceTimeout(read, READ_WITHIN_MS, () => undefined);
        if (text === undefined) settle({ error: 'read' });
        else settle({ selection: parseStoredProfessionalHome(parseJson(text)) });
      } catch {
        settle({ error: 'read' });
      }
    },

    async choose(selection) {
      const { hydrated, ownerId, selection: previous } = get();
      if (!hydrated || !ownerId) return false;

      const load = latestLoad;
      set({ selection, error: null, isExploring: false });
      try {
        await keyValueStorage.setItem(
          professionalHomeStorageKey(ownerId),
          serializeProfessionalHomeSelection(selection),
        );
      } catch {
        if (load === latestLoad) set({ selection: previous, error: 'write' });
        return false;
      }
      return load === latestLoad;
    },

    setExploring: (isExploring) => set({ isExploring }),

    reset() {
      latestLoad += 1;
      set(UNLOADED);
    },
  };
});
