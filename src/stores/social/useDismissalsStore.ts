import { type BackendResult, mapBackendResult } from '@/core/backend/result';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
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

type Dismissals = { dismissedKeys: ReadonlySet<string> };

type DismissalsActions = {
  refresh: () => Promise<void>;
  /** Returns false while another `dismiss` or `resetAll` is running. */
  dismiss: (target: DismissalTarget, reason?: DismissReason) => Promise<boolean>;
  resetAll: () => Promise<boolean>;
};

const WRITE = 'write';

export const useDismissalsStore = createMemberStore<Dismissals, DismissalsActions>({
  feature: 'suggestions',
  empty: { dismissedKeys: new Set() },
  fetch: async (ownerId) =>
    mapBackendResult(await fetchDismissedSuggestionKeys(ownerId), (dismissedKeys) => ({ dismissedKeys })),

  actions({ refresh, attempt, isUnderWay }) {
    async function change(
      shown: Change<Dismissals>,
      write: (ownerId: string) => Promise<BackendResult<unknown>>,
    ): Promise<boolean> {
      if (!confirmedMemberId() || isUnderWay(WRITE)) return false;
      const { ok } = await attempt({
        key: WRITE,
        change: shown,
        write,
        answerFrom: (data) => shown(data).dismissedKeys?.size === data.dismissedKeys.size || undefined,
      });
      void refresh();
      return ok;
    }

    return {
      async refresh() {
        if (confirmedMemberId()) await refresh();
      },

      dismiss: (target, reason = 'not_interested') =>
        change(
          ({ dismissedKeys }) => ({ dismissedKeys: new Set(dismissedKeys).add(dismissalKey(target)) }),
          (ownerId) => dismissSuggestion({ ...target, reason }, ownerId),
        ),

      resetAll: () => change(() => ({ dismissedKeys: new Set() }), resetDismissedSuggestions),
    };
  },
});
