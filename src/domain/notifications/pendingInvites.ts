import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

import { buildInviteNotificationActions } from './notificationActions';
import type { NotificationItem, NotificationReadState } from './notificationItem';
import { eventInviteNotificationMetadata, readNotificationKey } from './notificationMetadata';

export interface PendingEventInvite {
  id: string;
  eventId: string;
  inviterId: string;
  eventTitle: string;
  inviterName?: string;
  inviterAvatar?: string;
  createdAt: string;
}

const PREFIX = 'event_invite:';

const isInviteItem = ({ metadata }: NotificationItem) =>
  readNotificationKey(metadata)?.startsWith(PREFIX) ?? false;

/** The item's id for an invitation that has no notification of its own. */
export const pendingInviteItemId = (inviteId: string) => `pending_invite:${inviteId}`;

export function readInviteIdFromNotification(item: NotificationItem): string | undefined {
  if (!isInviteItem(item)) return undefined;
  const fromKey = readNotificationKey(item.metadata)?.slice(PREFIX.length).trim();
  return [item.metadata?.invite_id, fromKey].find(isUuid);
}

export function mapPendingEventInviteToNotification(
  invite: PendingEventInvite,
  readState: NotificationReadState = 'unread',
): NotificationItem {
  const actorName = trimToNull(invite.inviterName) ?? t('notifications.actorSomeone');
  const eventName = trimToNull(invite.eventTitle) ?? t('notifications.invite.unnamedEvent');
  return {
    id: pendingInviteItemId(invite.id),
    type: 'invite',
    priority: 'high',
    isPriority: true,
    source: 'user',
    status: readState,
    readState,
    title: t('notifications.invite.title', { actor: actorName }),
    body: t('notifications.invite.body', { event: eventName }),
    createdAt: invite.createdAt,
    actorName,
    actorAvatar: invite.inviterAvatar,
    actorUserId: invite.inviterId,
    entity: { type: 'event', id: invite.eventId, name: eventName },
    metadata: {
      ...eventInviteNotificationMetadata(invite.id),
      inviter_user_id: invite.inviterId,
      event_id: invite.eventId,
      is_personal: true,
    },
    actions: buildInviteNotificationActions(invite.eventId),
  };
}

/** Uses the state of the stored notification, so that a dismissed invitation stays hidden. */
export function mergePendingEventInviteNotificationItems(
  items: readonly NotificationItem[],
  invites: readonly PendingEventInvite[],
): NotificationItem[] {
  const keyOf = (item: NotificationItem) => {
    const inviteId = readInviteIdFromNotification(item);
    if (inviteId) return inviteId;
    // Older keys contain the ids of the event and the inviter.
    const [eventId, inviterId, ...rest] =
      readNotificationKey(item.metadata)?.slice(PREFIX.length).split(':') ?? [];
    const isPair = isUuid(eventId) && isUuid(inviterId) && rest.length === 0;
    return isPair ? invites.find((invite) => invite.eventId === eventId)?.id : undefined;
  };
  const stored = new Map(items.filter(isInviteItem).map((item) => [keyOf(item), item]));

  const pending = invites.flatMap((invite): NotificationItem[] => {
    const known = stored.get(invite.id);
    if (!known) return [mapPendingEventInviteToNotification(invite)];
    const { id, status, readState, createdAt } = known;
    if (status === 'dismissed' || status === 'archived') return [];
    const item = mapPendingEventInviteToNotification(invite, readState);
    return [{ ...item, id, status, createdAt: createdAt || item.createdAt }];
  });
  return [...pending, ...items.filter((item) => !isInviteItem(item))];
}
