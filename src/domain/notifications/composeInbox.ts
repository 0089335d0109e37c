import { readString } from '@/core/values/read';
import { isInternalTestActorLabel } from '@/domain/social/suggestions/internalAccounts';

import { enrichEventActivityNotifications } from './eventActivity';
import { normalizeInboxItems } from './inboxItems';
import { mergeByNotificationKey } from './inboxMerge';
import { applyLocalMarks, type LocalMarks } from './localMarks';
import { remapNotificationItemCopy } from './notificationCopy';
import type { NotificationItem } from './notificationItem';
import type { NotificationSettings } from './notificationSettings';
import { mergePendingEventInviteNotificationItems, type PendingEventInvite } from './pendingInvites';
import { readEventStartsAtFromNotification, refreshEventStartReminderNotification } from './startReminders';

export type InboxSources = {
  /** As the backend has them. */
  stored: readonly NotificationItem[];
  marks: LocalMarks;
  settings: Pick<NotificationSettings, 'invites' | 'pulseAlerts'>;
  socialSignals?: readonly NotificationItem[];
  followingActivity?: readonly NotificationItem[];
  eventActivity?: readonly NotificationItem[];
  /** Undefined until they have been read once, and then the last ones known. */
  pendingInvites?: readonly PendingEventInvite[];
};

function isFromTestAccount({ title, body, metadata }: NotificationItem): boolean {
  return [title, body, readString(metadata?.actor_display_name)].some(isInternalTestActorLabel);
}

/** The backend's items in the member's language, each once, and with reminders that tell the time left. */
export function shapeStoredItems(items: readonly NotificationItem[], now = Date.now()): NotificationItem[] {
  return normalizeInboxItems(items.map(remapNotificationItemCopy), now).map((item) =>
    refreshEventStartReminderNotification(item, readEventStartsAtFromNotification(item), now),
  );
}

/** One list of all that may be shown: invitations, what the device makes itself, then the inbox. */
export function composeNotificationInboxItems(sources: InboxSources, now = Date.now()): NotificationItem[] {
  const { stored, marks, settings, pendingInvites } = sources;
  const additions = [
    settings.pulseAlerts ? (sources.socialSignals ?? []) : [],
    sources.followingActivity ?? [],
    sources.eventActivity ?? [],
  ];
  const own = shapeStoredItems(stored, now).filter((item) => !isFromTestAccount(item));
  const merged = enrichEventActivityNotifications(
    additions.reduce<NotificationItem[]>(mergeByNotificationKey, own),
  );
  const withInvites =
    settings.invites && pendingInvites
      ? mergePendingEventInviteNotificationItems(merged, pendingInvites)
      : merged;
  return applyLocalMarks(withInvites, marks);
}
