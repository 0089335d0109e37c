import type { BackendErrorResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { isSameValue } from '@/core/values/edits';
import { uniqueBy } from '@/core/values/lists';
import { isFiniteNumber, isRecord } from '@/core/values/read';
import { withdrawComment } from '@/services/comments/commentWrites';
import { withdrawMessage } from '@/services/messages/conversationSafety';
import { type PublicationAttempt, withdrawPublication } from '@/services/pulse/content/publications';

type SentText = { type: 'comment' | 'message'; clientMutationId: string };
type Withdrawal = PublicationAttempt | SentText;
type Withdrawals = { withdrawals: Withdrawal[] };

type Actions = {
  withdraw: (withdrawal: Withdrawal) => Promise<void>;
  /** Withdraws the earlier attempts to publish a draft, also those of other browser tabs. Returns the first failure. */
  withdrawEarlier: (publicationId: string) => Promise<BackendErrorResult | undefined>;
  resend: () => Promise<void>;
  /** Whether the member removed this comment or message. The backend may still return it. */
  isRemoved: (sent: { clientMutationId?: string | null }) => boolean;
};

const isWithdrawal = (data: unknown): data is Withdrawal =>
  isRecord(data) &&
  (typeof data.clientMutationId === 'string' ||
    (typeof data.publicationId === 'string' && isFiniteNumber(data.attempt)));

function request(withdrawal: Withdrawal) {
  if ('attempt' in withdrawal) return withdrawPublication(withdrawal);
  const withdraw = withdrawal.type === 'comment' ? withdrawComment : withdrawMessage;
  return withdraw(withdrawal.clientMutationId);
}

/**
 * Attempts to publish that failed or were cancelled, and comments and messages that their author removed after they
 * failed. The backend may have stored them, and only the response got lost. Each is kept until the backend confirms that
 * it was withdrawn.
 */
export const useWithdrawalStore = createMemberStore<Withdrawals, Actions>({
  feature: 'create',
  empty: { withdrawals: [] },
  stored: {
    withdrawals: {
      key: 'lumaroo:withdrawn-publications:v1',
      isData: (data): data is Withdrawal[] => Array.isArray(data) && data.every(isWithdrawal),
      isOnlyHere: true,
    },
  },
  actions({ get, apply, refresh }) {
    const removedIds = new Set<string>();

    async function send(withdrawal: Withdrawal) {
      if ('clientMutationId' in withdrawal) removedIds.add(withdrawal.clientMutationId);
      const result = await request(withdrawal);
      if (!result.ok) return result;
      apply(({ withdrawals }) => ({
        withdrawals: withdrawals.filter((other) => !isSameValue(other, withdrawal)),
      }));
    }
    return {
      async withdraw(withdrawal) {
        apply(({ withdrawals }) => ({ withdrawals: [...withdrawals, withdrawal] }));
        await send(withdrawal);
      },
      async withdrawEarlier(publicationId): Promise<BackendErrorResult | undefined> {
        const { withdrawals } = await useWithdrawalStore.getState().readCopy();
        const earlier = [...get().withdrawals, ...withdrawals].flatMap((withdrawal) =>
          'attempt' in withdrawal && withdrawal.publicationId === publicationId ? [withdrawal] : [],
        );
        const results = await Promise.all(uniqueBy(earlier, ({ attempt }) => attempt).map(send));
        return results.find((result) => result !== undefined);
      },
      async resend() {
        await refresh({ maxAgeMs: Infinity });
        await Promise.all(get().withdrawals.map(send));
      },
      isRemoved: ({ clientMutationId }) => Boolean(clientMutationId && removedIds.has(clientMutationId)),
    };
  },
});
