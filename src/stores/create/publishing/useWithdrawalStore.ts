import type { BackendErrorResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { isFiniteNumber, isRecord } from '@/core/values/read';
import { type PublicationAttempt, withdrawPublication } from '@/services/pulse/content/publications';

type Withdrawals = { withdrawals: PublicationAttempt[] };

type Actions = {
  withdraw: (attempt: PublicationAttempt) => Promise<void>;
  /** Withdraws the earlier attempts to publish a draft, also those of other browser tabs. Returns the first failure. */
  withdrawEarlier: (publicationId: string) => Promise<BackendErrorResult | undefined>;
  resend: () => Promise<void>;
};

const isAttempt = (data: unknown): data is PublicationAttempt =>
  isRecord(data) && typeof data.publicationId === 'string' && isFiniteNumber(data.attempt);

/** Attempts to publish that failed or were cancelled. Each is kept until the server confirms that it was withdrawn. */
export const useWithdrawalStore = createMemberStore<Withdrawals, Actions>({
  feature: 'create',
  empty: { withdrawals: [] },
  stored: {
    withdrawals: {
      key: 'lumaroo:withdrawn-publications:v1',
      isData: (data): data is PublicationAttempt[] => Array.isArray(data) && data.every(isAttempt),
      isOnlyHere: true,
    },
  },
  actions({ get, apply, refresh }) {
    async function send(withdrawn: PublicationAttempt) {
      const result = await withdrawPublication(withdrawn);
      if (!result.ok) return result;
      apply(({ withdrawals }) => ({
        withdrawals: withdrawals.filter(({ attempt }) => attempt !== withdrawn.attempt),
      }));
    }
    return {
      async withdraw(attempt) {
        apply(({ withdrawals }) => ({ withdrawals: [...withdrawals, attempt] }));
        await send(attempt);
      },
      async withdrawEarlier(publicationId): Promise<BackendErrorResult | undefined> {
        const { withdrawals } = await useWithdrawalStore.getState().readCopy();
        const earlier = [...get().withdrawals, ...withdrawals].filter(
          (withdrawn) => withdrawn.publicationId === publicationId,
        );
        const results = await Promise.all(earlier.map(send));
        return results.find((result) => result !== undefined);
      },
      async resend() {
        await refresh({ maxAgeMs: Infinity });
        await Promise.all(get().withdrawals.map(send));
      },
    };
  },
});
