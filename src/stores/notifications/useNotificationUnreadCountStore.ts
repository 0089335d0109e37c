import { refreshAfterChange } from '@/core/async/inFlight';
import { mapBackendResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { isCount } from '@/core/values/read';
import { fetchUnreadNotificationCount } from '@/services/notifications/notificationReads';

type UnreadCount = {
  count: number;
  /** The inbox is open and sets the count, following the member's settings. */
  isKeptByInbox: boolean;
};

type UnreadCountActions = {
  recallCount: () => Promise<void>;
  refreshCount: () => Promise<void>;
  rememberCount: (count: number) => void;
  releaseCount: () => void;
};

export const useNotificationUnreadCountStore = createMemberStore<UnreadCount, UnreadCountActions>({
  feature: 'notifications',
  empty: { count: 0, isKeptByInbox: false },
  stored: { count: { key: '@lumaroo/notification_unread_count_v1', isData: isCount } },
  fetch: async () =>
    mapBackendResult(await fetchUnreadNotificationCount(), (count) => ({
      count: Math.max(0, Math.floor(count)),
    })),
  join: (held, fetched) => (held.isKeptByInbox ? {} : fetched),

  actions: ({ get, recall, refresh, apply }) => ({
    recallCount: recall,
    async refreshCount() {
      if (!get().isKeptByInbox) await refreshAfterChange(get, refresh);
    },
    rememberCount: (count) => apply(() => ({ count, isKeptByInbox: true })),
    releaseCount: () => apply(() => ({ isKeptByInbox: false })),
  }),
});
