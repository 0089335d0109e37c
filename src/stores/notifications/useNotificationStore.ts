import { type BackendResult, mapBackendResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { isUuid } from '@/core/text/uuid';
import { isTextRecord } from '@/core/values/read';
import { addMarks, isLocalMarks, type LocalMarks, NO_LOCAL_MARKS } from '@/domain/notifications/localMarks';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { fetchUserNotifications } from '@/services/notifications/notificationReads';
import {
  dismissNotification,
  markNotificationsReadBefore,
  markNotificationsReadBulk,
} from '@/services/notifications/notificationWrites';

type Inbox = {
  /** As the server sent them. `composeNotificationInboxItems` turns them into the items that are shown. */
  items: NotificationItem[];
  /** The read and dismissed items among those that exist only on this device. */
  marks: LocalMarks;
  /** Dismissals that the backend hasn't confirmed: the item's id, and the `createdAt` of the dismissed item. */
  unsentDismissals: Record<string, string>;
};

type InboxActions = {
  refreshInbox: () => Promise<void>;
  markManyAsRead: (ids: readonly string[]) => Promise<BackendResult<unknown> | null>;
  /**
   * `ids` are the shown notifications. Notifications that are hidden by settings, or too old to be listed, are marked
   * too.
   */
  markAllAsRead: (ids: readonly string[]) => Promise<void>;
  dismiss: (ids: readonly string[]) => Promise<void>;
};

const isItemList = (data: unknown): data is NotificationItem[] => Array.isArray(data);

const markRead =
  (ids: ReadonlySet<string>) =>
  ({ items }: Inbox): Partial<Inbox> => ({
    items: items.map((item) =>
      ids.has(item.id) && item.readState === 'unread' ? { ...item, status: 'read', readState: 'read' } : item,
    ),
  });

/** If a newer notification arrives with the same id, the item is shown again. */
const isDismissed = ({ id, createdAt }: NotificationItem, dismissals: Inbox['unsentDismissals']) =>
  Object.hasOwn(dismissals, id) && dismissals[id] === createdAt;

export const useNotificationStore = createMemberStore<Inbox, InboxActions>({
  feature: 'notifications',
  empty: { items: [], marks: NO_LOCAL_MARKS, unsentDismissals: {} },
  stored: {
    items: { key: '@lumaroo/notification_inbox_v1', isData: isItemList },
    marks: { key: 'oravine:following_activity_local_state:v1', isData: isLocalMarks, isOnlyHere: true },
    unsentDismissals: { key: '@lumaroo/notification_dismissals_v1', isData: isTextRecord, isOnlyHere: true },
  },

  fetch: async () => mapBackendResult(await fetchUserNotifications(), (items) => ({ items })),
  join: ({ unsentDismissals }, { items = [] }) => ({
    items: items.filter((item) => !isDismissed(item, unsentDismissals)),
  }),

  actions({ get, refresh, apply, attempt }) {
    async function sendDismissal(id: string): Promise<void> {
      const sent = get().unsentDismissals[id];
      const result = await dismissNotification(id);
      // A deleted item needs no dismissal. After any other error, the next refresh retries.
      if (!result.ok && result.error.code !== 'NOT_FOUND') return;
      apply(({ unsentDismissals }) => ({
        unsentDismissals: Object.fromEntries(
          Object.entries(unsentDismissals).filter(([other, time]) => other !== id || time !== sent),
        ),
      }));
    }

    async function markManyAsRead(ids: readonly string[]) {
      const local = ids.filter((id) => !isUuid(id));
      if (local.length > 0)
        apply(({ marks }) => ({ marks: { ...marks, readKeys: addMarks(marks.readKeys, local) } }));

      const known = new Map(get().items.map((item) => [item.id, item]));
      const unread = ids.filter((id) => isUuid(id) && known.get(id)?.readState !== 'read');
      if (unread.length === 0) return null;
      return attempt({
        change: markRead(new Set(unread)),
        write: (ownerId) => markNotificationsReadBulk(unread, ownerId),
      });
    }

    return {
      markManyAsRead,

      async markAllAsRead(ids) {
        const { items } = get();
        const oldest = items.at(-1);
        const result = await markManyAsRead([...ids, ...items.map(({ id }) => id)]);
        if (oldest && result?.ok !== false) await markNotificationsReadBefore(oldest.createdAt);
      },

      async refreshInbox() {
        const result = await refresh();
        if (result?.ok) await Promise.all(Object.keys(get().unsentDismissals).map(sendDismissal));
      },

      async dismiss(ids) {
        const dismissed = new Set(ids);
        apply(({ items, marks, unsentDismissals }) => ({
          items: items.filter(({ id }) => !dismissed.has(id)),
          marks: {
            ...marks,
            dismissedKeys: addMarks(
              marks.dismissedKeys,
              ids.filter((id) => !isUuid(id)),
            ),
          },
          unsentDismissals: {
            ...unsentDismissals,
            ...Object.fromEntries(
              items.filter(({ id }) => dismissed.has(id)).map(({ id, createdAt }) => [id, createdAt]),
            ),
          },
        }));
        await Promise.all(ids.filter((id) => isUuid(id)).map(sendDismissal));
      },
    };
  },
});
