/*
 * Builds the final list of notifications from stored items, social activity, event news, pending
 * invites and the marks made on this device. `composeNotificationInboxItems` first shapes the
 * stored items, then merges the other sources into them, adds the invites and applies the marks
 * last. Activity from followed people is filtered beforehand so that the same news doesn't get two
 * cards. One `now` is passed to the steps that depend on time, so they agree with each other.
 */
import { currentTime } from '@/core/time/clock';
import { readString } from '@/core/values/read';
import { isInternalTestActorLabel } from '@/domain/social/suggestions/internalAccounts';

import { enrichEventActivityNotifications } from './eventActivity';
import { normalizeInboxItems } from './inboxItems';
import { mergeByNotificationKey } from './inboxMerge';
import { applyLocalMarks, type LocalMarks } from './localMarks';
import { remapNotificationItemCopy } from './notificationCopy';
import type { NotificationItem } from './notificationItem';
import { readLiveSessionIdFromMetadata } from './notificationSemantics';
import type { NotificationSettings } from './notificationSettings';
import { mergePendingEventInviteNotificationItems, type PendingEventInvite } from './pendingInvites';
import { groupFollowingSceneNotifications } from './sceneBursts';
import { readEventStartsAtFromNotification, refreshEventStartReminderNotification } from './startReminders';

export type InboxSources = {
  stored: readonly NotificationItem[];
  marks: LocalMarks;
  settings: Pick<NotificationSettings, 'invites' | 'pulseAlerts'>;
  socialSignals?: readonly NotificationItem[];
  followingActivity?: readonly NotificationItem[];
  eventActivity?: readonly NotificationItem[];
  /** RSVPs to these events are left out, because the backend already notifies the host of them. */
  hostedEventIds?: ReadonlySet<string>;
  /** Undefined until the invites have been loaded for the first time. */
  pendingInvites?: readonly PendingEventInvite[];
};

function isFromTestAccount({ title, body, metadata }: NotificationItem): boolean {
  return [title, body, readString(metadata?.actor_display_name)].some(isInternalTestActorLabel);
}

/** Leaves out activity that another card already shows. */
function pickFollowingActivity(sources: InboxSources): NotificationItem[] {
  const { stored, followingActivity = [], eventActivity = [], hostedEventIds } = sources;
  // Event news and followed activity differ only in the prefix of their ids: "event_feed:7"
  // becomes "following_feed:7" and can be compared directly.
  const eventNews = new Set(eventActivity.map(({ id }) => id.replace('event_feed:', 'following_feed:')));
  const sessionIds = new Set(stored.map(({ metadata }) => readLiveSessionIdFromMetadata(metadata)));
  return followingActivity.filter(({ id, entity, metadata }) => {
    // Activity without an `activity_type` counts as an RSVP here. It is left out only if its event
    // is one of the viewer's own.
    const isAnswerToHost = !metadata?.activity_type && hostedEventIds?.has(entity?.id ?? '');
    const sessionId = readLiveSessionIdFromMetadata(metadata);
    // The check for a session id is needed because stored items without a live session also put
    // their empty result into the set.
    return !eventNews.has(id) && !isAnswerToHost && !(sessionId && sessionIds.has(sessionId));
  });
}

export function shapeStoredItems(
  items: readonly NotificationItem[],
  now = currentTime(),
): NotificationItem[] {
  // The copy is rewritten before the test accounts are filtered out, so the filter sees the title
  // and body in their final wording.
  return normalizeInboxItems(items.map(remapNotificationItemCopy), now)
    .filter((item) => !isFromTestAccount(item))
    .map((item) => refreshEventStartReminderNotification(item, readEventStartsAtFromNotification(item), now));
}

export function composeNotificationInboxItems(
  sources: InboxSources,
  now = currentTime(),
): NotificationItem[] {
  const { stored, marks, settings, pendingInvites } = sources;
  // Marks are applied to followed activity before it is grouped, so that the grouping works with
  // the marked items. The order of this list is the order in which the sources are merged.
  const additions = [
    settings.pulseAlerts ? (sources.socialSignals ?? []) : [],
    groupFollowingSceneNotifications(applyLocalMarks(pickFollowingActivity(sources), marks), now),
    sources.eventActivity ?? [],
  ];
  // The stored items are the starting value of the merge, and the additions are merged into them
  // one source at a time.
  const own = shapeStoredItems(stored, now);
  const merged = enrichEventActivityNotifications(
    additions.reduce<NotificationItem[]>(mergeByNotificationKey, own),
  );
  // An empty list of invites still goes through the merge, unlike undefined, which means that they
  // haven't loaded yet.
  const withInvites =
    settings.invites && pendingInvites
      ? mergePendingEventInviteNotificationItems(merged, pendingInvites)
      : merged;
  // Applied again at the end to cover the cards that were added or combined in the steps above.
  return applyLocalMarks(withInvites, marks);
}
