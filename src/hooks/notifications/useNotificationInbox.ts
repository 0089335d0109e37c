import { useCallback, useEffect, useMemo, useState } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { composeNotificationInboxItems, shapeStoredItems } from '@/domain/notifications/composeInbox';
import {
  countPersonalUnreadFromAuthority,
  filterNotificationsForPersonalUnreadAuthority,
  rankNotifications,
} from '@/domain/notifications/inboxPreferences';
import { applyNotificationPipeline } from '@/domain/notifications/notificationPipeline';
import { usePendingEventInvites } from '@/hooks/events/usePendingEventInvites';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';
import { useNotificationStore } from '@/stores/notifications/useNotificationStore';
import { useNotificationUnreadCountStore } from '@/stores/notifications/useNotificationUnreadCountStore';

import { useNotificationFeed } from './useNotificationFeed';
import { useNotificationPreferenceContext } from './useNotificationPreferenceContext';

/** The time, by the minute, for as long as it is looked at. */
function useMinute(isInView: boolean): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => (isInView ? subscribeToMinuteTicks(() => setNow(Date.now())) : undefined), [isInView]);
  return now;
}

/** All that the notifications tab may list, up to date while it is open. It also keeps the bell's count. */
export function useNotificationInbox(isInView: boolean) {
  const store = useNotificationStore();
  const settings = useNotificationSettingsStore((state) => state.settings);
  const invites = usePendingEventInvites(settings.invites);
  const preferences = useNotificationPreferenceContext();
  const now = useMinute(isInView);

  const { refreshInbox, items: stored, marks, lastRefreshedAt } = store;
  const { refresh: refreshInvites } = invites;
  const refresh = useCallback(
    () => Promise.all([refreshInbox(), refreshInvites()]),
    [refreshInbox, refreshInvites],
  );
  useNotificationFeed(refresh);
  useReloadOnReturn(refresh);
  useEffect(() => {
    void refreshInbox();
    void useNotificationSettingsStore.getState().loadSettings();
  }, [refreshInbox]);

  const pendingInvites = invites.hasLoaded ? invites.invites : undefined;
  const items = useMemo(() => {
    const composed = composeNotificationInboxItems({ stored, marks, settings, pendingInvites }, now);
    const shown = applyNotificationPipeline(composed).items;
    return rankNotifications(filterNotificationsForPersonalUnreadAuthority(shown, preferences), preferences);
  }, [marks, now, pendingInvites, preferences, settings, stored]);

  const unreadCount = useMemo(() => {
    const shown = applyNotificationPipeline(shapeStoredItems(stored, now), { source: 'tab_badge' }).items;
    return countPersonalUnreadFromAuthority(shown, preferences);
  }, [now, preferences, stored]);
  const { rememberCount, releaseCount } = useNotificationUnreadCountStore.getState();
  useEffect(() => {
    if (lastRefreshedAt) rememberCount(unreadCount);
  }, [lastRefreshedAt, rememberCount, unreadCount]);
  useEffect(() => releaseCount, [releaseCount]);

  return { items, hasLoaded: store.hydrated, error: store.error, refresh };
}
