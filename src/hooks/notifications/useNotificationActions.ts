/*
 * Carries out what a member does with a notification: open it, open the person behind it, dismiss
 * it or press one of its buttons. Opening and most buttons mark the item as read and pass a
 * destination to `go`, whose boolean tells the caller whether to show an alert. Answers to
 * invitations take another path: one at a time, behind the sign-in check, with the item dismissed
 * only after success. Work that waits for the backend checks afterwards that the same account is
 * still in use.
 */
import { useRouter } from 'expo-router';
import { useMemo } from 'react';

import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import { captureAccount } from '@/core/session/account';
import { resolveNotificationActionLabel } from '@/domain/notifications/actionLabels';
import type { NotificationDeepLink } from '@/domain/notifications/deepLinks';
import { resolveNotificationUnavailableAlert } from '@/domain/notifications/displayText';
import { notificationMemberIds } from '@/domain/notifications/inboxItems';
import {
  type NotificationDestination,
  resolveNotificationActionDestination,
  resolveNotificationActorUserId,
  resolveNotificationDestination,
} from '@/domain/notifications/notificationDestinations';
import type { NotificationAction, NotificationItem } from '@/domain/notifications/notificationItem';
import { readEventIdFromNotification } from '@/domain/notifications/notificationSemantics';
import { pendingInviteItemId, readInviteIdFromNotification } from '@/domain/notifications/pendingInvites';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { respondToEventInvite } from '@/services/events/invites/eventInvites';
import { resolveAcceptedInviteStatusKey } from '@/services/events/invites/inviteOutcomes';
import { canUseRealDms } from '@/services/messages/availability';
import { getOrCreateDirectConversation } from '@/services/messages/conversations';
import {
  beginNotificationEventJourney,
  bindNotificationEventJourney,
  cancelNotificationEventJourney,
} from '@/services/notifications/eventJourney';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';
import { announceRsvpChange } from '@/stores/events/pulseRsvp';
import { navigateFromNotificationDeepLink } from '@/stores/notifications/deepLinkNavigation';
import { useNotificationStore } from '@/stores/notifications/useNotificationStore';

/**
 * One item can stand for several notifications, so all of its ids are marked. An item that isn't
 * unread causes no write.
 */
const markRead = (item: NotificationItem) =>
  item.readState === 'unread'
    ? useNotificationStore.getState().markManyAsRead(notificationMemberIds(item))
    : undefined;

/** If the notification is deleted, the inbox lists its invitation under another id, so this dismisses that id too. */
const dismiss = (item: NotificationItem) => {
  // An item without an invitation dismisses just its own ids.
  const inviteId = readInviteIdFromNotification(item);
  const ids = notificationMemberIds(item);
  return useNotificationStore.getState().dismiss(inviteId ? [...ids, pendingInviteItemId(inviteId)] : ids);
};

export function useNotificationActions(refresh: () => Promise<unknown>) {
  const router = useRouter();
  const isInSight = useInSight();
  const { requireAuthAction } = useRequireAuthAction();
  // After an invitation is answered, the next one moves up. Allow one answer at a time, so that a second tap doesn't
  // accept the next invitation too.
  const { running: answeringId, attempt } = useSingleAttempt();

  // `answeringId` stays outside the memo, so the action functions keep their identity while an
  // answer is running.
  const actions = useMemo(() => {
    function openEvent(link: Extract<NotificationDeepLink, { eventId: string }>): boolean {
      // The journey begins before the navigation. It is then bound to the event if the screen
      // opened, or cancelled if not, so that none is left pending.
      const journey = beginNotificationEventJourney(link.eventId);
      const isOpen = navigateFromNotificationDeepLink(router, link);
      if (isOpen) bindNotificationEventJourney(journey, link.eventId);
      else cancelNotificationEventJourney(journey);
      return isOpen;
    }

    // False means that the caller should tell the member that it didn't work. True means that
    // there is nothing to tell, which includes the case where the member has moved on.
    async function go(destination: NotificationDestination | null): Promise<boolean> {
      if (!destination) return false;
      if (destination.kind === 'path') {
        router.push(destination.path);
        return true;
      }
      if (destination.kind === 'event') return openEvent(destination);
      // These kinds get `isInSight` as well, so the navigation can check it later.
      if (destination.kind !== 'new_message')
        return navigateFromNotificationDeepLink(router, destination, isInSight);

      // Captured before the request, so that a switch of accounts during it can be noticed.
      const account = captureAccount();
      const conversation = await getOrCreateDirectConversation(destination.userId);
      // Returns true although nothing opened. False would show an alert about a chat that the
      // member has already left behind, or that belongs to another account.
      if (!account.isCurrent() || !isInSight()) return true;
      // If the conversation couldn't be created, this is false without any navigation.
      return (
        conversation.ok &&
        navigateFromNotificationDeepLink(router, {
          kind: 'messages',
          conversationId: conversation.data.id,
        })
      );
    }

    function showFailure(action: NotificationAction, item: NotificationItem): void {
      const label = resolveNotificationActionLabel(action, item, t);
      showAppAlert(
        t('notifications.alerts.notSyncedTitle'),
        t('notifications.alerts.notSyncedBody', { action: label }),
      );
    }

    function showUnavailable(item: NotificationItem): void {
      const { title, body } = resolveNotificationUnavailableAlert(item, canUseRealDms(), t);
      showAppAlert(title, body);
    }

    async function answerInvite(item: NotificationItem, action: NotificationAction): Promise<void> {
      const inviteId = readInviteIdFromNotification(item);
      const eventId = readEventIdFromNotification(item);
      // Both ids are needed for an answer, so without one of them no request is sent.
      if (!inviteId || !eventId) {
        showUnavailable(item);
        return;
      }

      const account = captureAccount();
      // Both buttons accept the invitation. They differ only in the reply that is stored with it.
      const rsvpIntent = action.id === 'invite-going' ? 'going' : 'maybe';
      const result = await respondToEventInvite({ inviteId, eventId, response: 'accepted', rsvpIntent });
      // After a switch of accounts, neither the alert nor the change of the list would concern the
      // member who is now signed in.
      if (!account.isCurrent()) return;
      // Errors fall into two groups. An unanswered request or a final refusal is explained by its
      // own error and ends here. A recoverable error goes on to the lines below, where the outcome
      // may still have a status to show.
      if (!result.ok && (result.error.isUnanswered || !result.error.recoverable)) {
        alertFailure(t('notifications.alerts.notSyncedTitle'), result.error);
        // The invitation may have been deleted, or already answered. Reloading then removes it from the list.
        void refresh();
        return;
      }
      const statusKey = resolveAcceptedInviteStatusKey(result);
      // Without a status the answer didn't count, so the item stays in the list and the member can
      // try again.
      if (!statusKey) {
        showFailure(action, item);
        return;
      }
      // Runs only after an accepted answer. The dismissal and the reload aren't awaited, so the
      // confirmation appears without delay.
      announceRsvpChange(eventId, rsvpIntent);
      void dismiss(item);
      void refresh();
      showAppAlert(t(statusKey), item.entity?.name);
    }

    return {
      dismiss: (item: NotificationItem) => void dismiss(item),

      // The item counts as read even if its destination turns out to be unavailable.
      async open(item: NotificationItem): Promise<void> {
        void markRead(item);
        const destination = resolveNotificationDestination(item);
        // Some notifications, such as a refusal, have nothing to open.
        if (destination && !(await go(destination))) showUnavailable(item);
      },

      openActor(item: NotificationItem): void {
        const userId = resolveNotificationActorUserId(item);
        // The event goes along to the profile only if the notification is about one.
        const event = item.entity?.type === 'event' ? item.entity : undefined;
        if (userId) openPublicUserProfile(router, { userId, eventId: event?.id, eventTitle: event?.name });
      },

      async act(item: NotificationItem, action: NotificationAction): Promise<void> {
        if (action.id === 'invite-going' || action.id === 'invite-maybe') {
          // The item's id names the running attempt. The sign-in check runs inside it, so a second
          // tap during that check is held off too.
          await attempt(item.id, async () => {
            await requireAuthAction(() => answerInvite(item, action), { actionType: 'rsvp' });
          });
          return;
        }
        void markRead(item);
        // Unlike in `open`, a missing destination is a failure here, because the member pressed a
        // button that promised something.
        if (!(await go(resolveNotificationActionDestination(item, action)))) showFailure(action, item);
      },
    };
  }, [attempt, isInSight, refresh, requireAuthAction, router]);
  return { ...actions, answeringId };
}
