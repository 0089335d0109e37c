import { useMemo, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';

import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { COVERABLE_LIST } from '@design/layout/coverableList';
import { InlineError } from '@design/states/InlineError';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { groupNotificationsByTime } from '@/domain/notifications/inboxSections';
import type { NotificationItem } from '@/domain/notifications/notificationItem';

import { NotificationCard, type NotificationCardActions } from './cards/NotificationCard';
import { TimeSectionHeader } from './TimeSectionHeader';

interface NotificationListProps extends NotificationCardActions {
  items: readonly NotificationItem[];
  /** Stands above the first section. */
  header?: React.ReactElement | null;
  empty: React.ReactElement;
  hasUnread: boolean;
  onMarkAllRead: () => void;
  onRefresh: () => Promise<unknown>;
  /** The newest read failed, and older items are shown. */
  isOutdated: boolean;
}

export function NotificationList({
  items,
  header,
  empty,
  hasUnread,
  onMarkAllRead,
  onRefresh,
  isOutdated,
  ...actions
}: NotificationListProps) {
  const { t } = useAppTranslation();
  const [isRefreshing, setRefreshing] = useState(false);
  const sections = useMemo(() => groupNotificationsByTime(items), [items]);

  async function refresh() {
    setRefreshing(true);
    await onRefresh();
    setRefreshing(false);
  }

  return (
    <SectionList
      {...COVERABLE_LIST}
      sections={sections}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <NotificationCard item={item} {...actions} />}
      renderSectionHeader={({ section }) => (
        <TimeSectionHeader
          title={section.title}
          showMarkAll={hasUnread && section === sections[0]}
          onMarkAll={onMarkAllRead}
        />
      )}
      ItemSeparatorComponent={Gap}
      stickySectionHeadersEnabled={false}
      refreshControl={<AppRefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />}
      ListHeaderComponent={
        <>
          <InlineError
            message={isOutdated ? t('errors.refreshFailed') : null}
            onRetry={() => void refresh()}
            style={styles.outdated}
          />
          {header}
        </>
      }
      ListEmptyComponent={empty}
      initialNumToRender={6}
      maxToRenderPerBatch={5}
      updateCellsBatchingPeriod={40}
      windowSize={9}
      contentContainerStyle={styles.content}
      testID="notification-list-section-list"
    />
  );
}

const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  content: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 60 },
  gap: { height: 10 },
  outdated: { marginTop: 8 },
});
