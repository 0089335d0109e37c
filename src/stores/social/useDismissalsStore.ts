import { create } from 'zustand';

import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import {
  dismissalKey,
  type DismissalTarget,
  type DismissReason,
} from '@/domain/social/suggestions/dismissal';
import {
  dismissSuggestion,
  fetchDismissedSuggestionKeys,
  resetDismissedSuggestions,
} from '@/services/social/suggestions/dismissals';

type DismissalsState = { dismissedKeys: ReadonlySet<string>; hydrated: boolean };

type DismissalsActions = {
  refresh: () => Promise<void>;
  /** These two show the change at once, and answer whether the backend confirmed it. One runs at a time. */
  dismiss: (target: DismissalTarget, reason?: DismissReason) => Promise<boolean>;
  resetAll: () => Promise<boolean>;
  clearOnLogout: () => void;
};

const EMPTY: DismissalsState = { dismissedKeys: new Set(), hydrated: false };

function haveSameKeys(one: ReadonlySet<string>, other: ReadonlySet<string>): boolean {
  return one.size === other.size && [...one].every((key) => other.has(key));
}

/** The suggestions that the signed-in member has dismissed. It empties the moment the account changes. */
export const useDismissalsStore = create<DismissalsState & DismissalsActions>((set, get) => {
  let newestRequest = 0;
  let isWriting = false;

  function clearOnLogout(): void {
    newestRequest += 1;
    isWriting = false;
    set(EMPTY);
  }

  subscribeToAccountChange(clearOnLogout);

  async function change(
    dismissedKeys: ReadonlySet<string>,
    write: (ownerId: string) => Promise<BackendResult<unknown>>,
  ): Promise<boolean> {
    const ownerId = confirmedMemberId();
    if (!ownerId || isWriting) return false;

    const account = captureAccount();
    const earlier = get().dismissedKeys;
    isWriting = true;
    newestRequest += 1;
    set({ dismissedKeys, hydrated: true });

    const { ok } = await write(ownerId);
    if (!account.isCurrent()) return false;

    isWriting = false;
    if (!ok) set({ dismissedKeys: earlier });
    void get().refresh();
    return ok;
  }

  return {
    ...EMPTY,
    clearOnLogout,

    async refresh() {
      const ownerId = confirmedMemberId();
      if (!ownerId || isWriting) return;

      const request = ++newestRequest;
      const result = await fetchDismissedSuggestionKeys(ownerId);
      if (request !== newestRequest) return;

      // Another set of the same keys would rank the whole feed again.
      const held = get().dismissedKeys;
      const isNew = result.ok && !haveSameKeys(result.data, held);
      set({ hydrated: true, dismissedKeys: isNew ? result.data : held });
    },

    dismiss: (target, reason = 'not_interested') =>
      change(new Set(get().dismissedKeys).add(dismissalKey(target)), (ownerId) =>
        dismissSuggestion({ ...target, reason }, ownerId),
      ),

    resetAll: () => change(EMPTY.dismissedKeys, resetDismissedSuggestions),
  };
});
