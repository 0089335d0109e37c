import { router, useIsFocused } from 'expo-router';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { notificationMemberIds } from '@/domain/notifications/inboxItems';
import { type LiveBanner, useLiveBanner } from '@/hooks/notifications/useLiveBanner';
import { useNotificationActions } from '@/hooks/notifications/useNotificationActions';
import { useNotificationFilters } from '@/hooks/notifications/useNotificationFilters';
import { useNotificationInbox } from '@/hooks/notifications/useNotificationInbox';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { useNotificationStore } from '@/stores/notifications/useNotificationStore';

import { FeedbackPanel } from './FeedbackPanel';
import { LiveNowBanner } from './LiveNowBanner';
import { NotificationEmptyState } from './NotificationEmptyState';
import { NotificationFilterPills } from './NotificationFilterPills';
import { NotificationList } from './NotificationList';
import { NotificationLoadingState } from './NotificationLoadingState';
import { NotificationSettingsPanel } from './NotificationSettingsPanel';

function openBanner({ kind, eventIds: [eventId, ...others] }: LiveBanner) {
  if (kind === 'go_live') router.push('/pulse/live');
  else if (eventId && others.length === 0) pushEventDetailOnce(router, { id: eventId });
  else router.navigate('/(tabs)/pulse');
}

export function NotificationsScreen() {
  const { t } = useAppTranslation();
  const isInView = useIsFocused();
  const inbox = useNotificationInbox(isInView);
  const { items, error, refresh } = inbox;
  const filters = useNotificationFilters(items, inbox.membership);
  const {
    banner,
    isLoading,
    dismiss: dismissBanner,
  } = useLiveBanner(items, inbox.liveSessions, { isInView, isLoading: inbox.isLoading });
  const { answeringId, ...actions } = useNotificationActions(refresh);
  const showsSettings = useRouteParam('settings') === '1';
  const [isFeedbackOpen, setFeedbackOpen] = useState(false);
  const hasNothing = filters.filteredItems.length === 0;

  const unreadIds = useMemo(
    () =>
      filters.filteredItems.filter(({ readState }) => readState === 'unread').flatMap(notificationMemberIds),
    [filters.filteredItems],
  );
  const listsAll = filters.activeFilter === 'all';
  const markAllRead = useCallback(() => {
    const { markAllAsRead, markManyAsRead } = useNotificationStore.getState();
    void (listsAll ? markAllAsRead : markManyAsRead)(unreadIds);
  }, [listsAll, unreadIds]);

  return (
    <Screen
      scroll={false}
      title={t('notifications.title')}
      // This screen is a tab, so it can't be dismissed like the screens above the tabs.
      onBack={() => (router.canGoBack() ? router.back() : router.navigate(AUTH_ROUTES.tabs))}
      actions={
        <View style={styles.actions}>
          <IconButton
            icon="megaphone-outline"
            variant="plain"
            size={40}
            accessibilityLabel={t('notifications.openFeedbackA11y')}
            onPress={() => setFeedbackOpen(true)}
            testID="notifications-open-feedback"
          />
          <IconButton
            icon="options-outline"
            variant="plain"
            size={40}
            style={{ marginRight: -9 }}
            accessibilityLabel={t('notifications.openSettingsA11y')}
            onPress={() => router.setParams({ settings: '1' })}
            testID="notifications-open-settings"
          />
        </View>
      }
      testID="notifications-screen"
    >
      <View style={styles.filters}>
        <NotificationFilterPills
          active={filters.activeFilter}
          onChange={filters.setActiveFilter}
          counts={filters.filterCounts}
          showFollowing={filters.hasFollowGraph}
        />
      </View>
      {isLoading || (inbox.isFirstRead && hasNothing) ? (
        <NotificationLoadingState />
      ) : (
        <NotificationList
          items={filters.filteredItems}
          filter={filters.activeFilter}
          header={
            banner && (
              <LiveNowBanner banner={banner} onPress={() => openBanner(banner)} onDismiss={dismissBanner} />
            )
          }
          empty={
            error && hasNothing ? (
              <EmptyState
                variant="v6"
                title={t('notifications.gate.loadErrorTitle')}
                body={t('notifications.gate.loadErrorBody')}
                actionLabel={t('common.tryAgain')}
                onAction={() => void refresh()}
                testID="notification-error-state"
              />
            ) : (
              <NotificationEmptyState
                {...filters}
                followingActivityQueryFailed={inbox.followingActivityQueryFailed}
              />
            )
          }
          hasUnread={unreadIds.length > 0}
          onMarkAllRead={markAllRead}
          onRefresh={refresh}
          problem={
            error && !hasNothing
              ? t(inbox.hasInbox ? 'errors.refreshFailed' : 'notifications.gate.loadErrorTitle')
              : null
          }
          answeringId={answeringId}
          onOpen={actions.open}
          onAction={actions.act}
          onDismiss={actions.dismiss}
          onOpenActor={actions.openActor}
        />
      )}
      <NotificationSettingsPanel
        visible={showsSettings}
        onClose={() => router.setParams({ settings: undefined })}
      />
      <FeedbackPanel visible={isFeedbackOpen} onClose={() => setFeedbackOpen(false)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: 4 },
  filters: { paddingBottom: 4 },
});
