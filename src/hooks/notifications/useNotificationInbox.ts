/*
 * Brings the whole inbox together: notifications stored by the backend, pending invitations, and
 * items that the device derives from follows, events and signals. These sources are composed, run
 * through the pipeline, filtered by the member's preferences and ranked. The unread count takes a
 * separate path from the stored notifications alone. Reloads come in two sizes: a small one for
 * live news and returns to the app, and a full one for the caller.
 */
import { useCallback, useEffect, useEffectEvent, useMemo } from 'react';

import { refreshAfterChange } from '@/core/async/inFlight';
import { composeNotificationInboxItems, shapeStoredItems } from '@/domain/notifications/composeInbox';
import { notificationMemberIds } from '@/domain/notifications/inboxItems';
import {
  countPersonalUnreadFromAuthority,
  filterNotificationsForPersonalUnreadAuthority,
  rankNotifications,
} from '@/domain/notifications/inboxPreferences';
import { applyNotificationPipeline } from '@/domain/notifications/notificationPipeline';
import { usePendingEventInvites } from '@/hooks/events/usePendingEventInvites';
import { useUserEventMembership } from '@/hooks/events/useUserEventMembership';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useMinute } from '@/hooks/shell/useMinute';
import { runInboxUpkeep } from '@/services/notifications/inboxUpkeep';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';
import { useNotificationStore } from '@/stores/notifications/useNotificationStore';
import { useNotificationUnreadCountStore } from '@/stores/notifications/useNotificationUnreadCountStore';

import { useEventActivityFeed } from './useEventActivityFeed';
import { useFollowingActivityFeed } from './useFollowingActivityFeed';
import { useNotificationFeed } from './useNotificationFeed';
import { useNotificationIntelligenceSuggestions } from './useNotificationIntelligenceSuggestions';
import { useNotificationPreferenceContext } from './useNotificationPreferenceContext';
import { useSocialSignalNotifications } from './useSocialSignalNotifications';

/** Also updates the unread count on the bell. */
export function useNotificationInbox(isInView: boolean) {
  const store = useNotificationStore();
  const { membership, refresh: refreshMembership } = useUserEventMembership(isInView);
  const settings = useNotificationSettingsStore((state) => state.settings);
  const invites = usePendingEventInvites(settings.invites);
  const { items: socialSignals, refresh: refreshSignals } = useSocialSignalNotifications(
    settings.pulseAlerts,
    isInView,
  );
  const following = useFollowingActivityFeed(isInView);
  const { items: followingActivity, refresh: refreshFollowing } = following;
  const { items: eventActivity, refresh: refreshEvents } = useEventActivityFeed(membership, isInView);
  const preferences = useNotificationPreferenceContext();
  const suggestions = useNotificationIntelligenceSuggestions(preferences, isInView);
  const now = useMinute(isInView);

  // Takes the single fields out of the store, so that the hooks below depend on these and not on
  // the store object as a whole.
  const { refreshInbox, items: stored, marks, lastRefreshedAt } = store;
  const { refresh: refreshInvites } = invites;
  // Reloads only what the backend keeps for the inbox. The wait ends when both reads have ended
  // well, or when one fails.
  const refresh = useCallback(
    () => Promise.all([refreshAfterChange(useNotificationStore.getState, refreshInbox), refreshInvites()]),
    [refreshInbox, refreshInvites],
  );
  /** Like `refresh`, but also reloads the items that the device creates itself. */
  const refreshAll = useCallback(
    () =>
      Promise.all([refresh(), refreshMembership(), refreshEvents(), refreshFollowing(), refreshSignals()]),
    [refresh, refreshEvents, refreshFollowing, refreshMembership, refreshSignals],
  );
  // News from the backend runs the small reload, because it says nothing about the items that the
  // device derives.
  useNotificationFeed(refresh);
  const refreshOnReturn = useCallback(() => {
    void refresh();
    // Another device may have changed the settings.
    void useNotificationSettingsStore.getState().loadSettings();
  }, [refresh]);
  useReloadOnReturn(refreshOnReturn);
  // Upkeep runs once when the inbox is mounted, not at each return to it.
  useEffect(() => {
    void runInboxUpkeep();
    void useNotificationSettingsStore.getState().loadSettings();
  }, []);

  // Undefined means that the invitations aren't known yet, while an empty list means that there
  // are none. Passing an empty list too early would blur the two.
  const pendingInvites = invites.hasLoaded ? invites.invites : undefined;
  const items = useMemo(() => {
    const sources = {
      stored,
      marks,
      settings,
      socialSignals,
      followingActivity,
      eventActivity,
      pendingInvites,
      hostedEventIds: membership.hostedEventIds,
    };
    // `now` comes from a clock that ticks by the minute, so the list is composed again as time
    // passes, even without new data.
    const composed = composeNotificationInboxItems(sources, now);
    // The suggestions join after the composing but before the pipeline, so they pass through the
    // same pipeline, filter and ranking as the rest.
    const shown = applyNotificationPipeline([...suggestions, ...composed]).items;
    return rankNotifications(filterNotificationsForPersonalUnreadAuthority(shown, preferences), preferences);
  }, [
    eventActivity,
    followingActivity,
    marks,
    membership,
    now,
    pendingInvites,
    preferences,
    settings,
    socialSignals,
    stored,
    suggestions,
  ]);

  // Suggestions and other items from the device don't raise this number. With 2 unread stored
  // notifications and 3 suggestions, the count can't be more than 2.
  const unreadCount = useMemo(() => {
    const shown = applyNotificationPipeline(shapeStoredItems(stored, now), { source: 'tab_badge' }).items;
    return countPersonalUnreadFromAuthority(shown, preferences);
  }, [now, preferences, stored]);
  // Read through `getState`, so a new count in that store doesn't render the inbox again.
  const { rememberCount, releaseCount } = useNotificationUnreadCountStore.getState();
  useEffect(() => {
    // Waits for the first successful read. Before that, `stored` may be empty just because nothing
    // has arrived, and a count of 0 would replace the real one.
    if (lastRefreshedAt) rememberCount(unreadCount);
  }, [lastRefreshedAt, rememberCount, unreadCount]);
  // Returns `releaseCount` as the cleanup without calling it, so the count is released when the
  // inbox unmounts.
  useEffect(() => releaseCount, [releaseCount]);

  // The member's settings hide some items. Mark these as read when the member leaves the inbox. Otherwise, the backend
  // would count them as unread at each start.
  const markHiddenRead = useEffectEvent(() => {
    const all = shapeStoredItems(stored);
    // The set compares items by identity, so this relies on the filter returning the same objects
    // that it was given. If it keeps 3 of 5 items, the ids behind the other 2 are marked as read.
    const wanted = new Set(filterNotificationsForPersonalUnreadAuthority(all, preferences));
    void store.markManyAsRead(all.filter((item) => !wanted.has(item)).flatMap(notificationMemberIds));
  });
  // The work is in the cleanup, which runs when `isInView` turns false or the inbox unmounts. As
  // an effect event, `markHiddenRead` then sees the newest items and preferences, not those from
  // the start of the visit.
  useEffect(() => (isInView ? () => markHiddenRead() : undefined), [isInView]);

  // Stored items count as loaded even while the store isn't hydrated, so they are shown without a
  // loading state.
  return {
    items,
    isLoading: !store.hydrated && stored.length === 0,
    /** Whether the first read is running, or a retry of it. Until it succeeds, the inbox only seems to be empty. */
    isFirstRead: store.isRefreshing && lastRefreshedAt === null,
    error: store.error,
    /** Whether there are items from the backend. `items` also contains some that the device creates itself. */
    hasInbox: stored.length > 0,
    followingActivityQueryFailed: following.queryFailed,
    liveSessions: following.liveSessions,
    membership,
    refresh: refreshAll,
  };
}
