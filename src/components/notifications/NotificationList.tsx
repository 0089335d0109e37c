import { useMemo, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';

import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { InlineError } from '@design/states/InlineError';
import { Spacing } from '@design/tokens/spacing';

import { groupNotificationsByTime } from '@/domain/notifications/inboxSections';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { useHeldWhilePressed } from '@/hooks/reads/useHeldWhilePressed';

import { NotificationCard, type NotificationCardActions } from './cards/NotificationCard';
import { TimeSectionHeader } from './TimeSectionHeader';

interface NotificationListProps extends NotificationCardActions {
  items: readonly NotificationItem[];
  filter: string;
  header?: React.ReactElement | null;
  empty: React.ReactElement;
  hasUnread: boolean;
  onMarkAllRead: () => void;
  onRefresh: () => Promise<unknown>;
  /** Why the shown items may be outdated or incomplete. */
  problem: string | null;
  /** The invitation whose RSVP is being sent. */
  answeringId: string | null;
}

export function NotificationList({
  items,
  filter,
  header,
  empty,
  hasUnread,
  onMarkAllRead,
  onRefresh,
  problem,
  answeringId,
  ...actions
}: NotificationListProps) {
  const [isRefreshing, setRefreshing] = useState(false);
  // The parts of the list load one after another. Don't move the rows while the member is pressing one.
  const sections = useMemo(() => groupNotificationsByTime(items), [items]);
  const [shown, holdWhilePressed] = useHeldWhilePressed({ header, sections }, filter, answeringId !== null);

  async function refresh() {
    setRefreshing(true);
    await onRefresh();
    setRefreshing(false);
  }

  return (
    <SectionList
      {...LONG_LIST}
      {...holdWhilePressed}
      sections={shown.sections}
      keyExtractor={({ id }) => id}
      extraData={answeringId}
      renderItem={({ item }) => (
        <NotificationCard item={item} isAnswering={item.id === answeringId} {...actions} />
      )}
      renderSectionHeader={({ section }) => (
        <TimeSectionHeader
          title={section.title}
          showMarkAll={hasUnread && section === shown.sections[0]}
          onMarkAll={onMarkAllRead}
        />
      )}
      ItemSeparatorComponent={Gap}
      stickySectionHeadersEnabled={false}
      refreshControl={<AppRefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />}
      ListHeaderComponent={
        <>
          <InlineError message={problem} onRetry={() => void refresh()} style={styles.outdated} />
          {shown.header}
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
