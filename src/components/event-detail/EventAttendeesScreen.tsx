import { useRouter } from 'expo-router';
import { FlatList, type ListRenderItem, StyleSheet } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { UserListRow } from '@/components/lists/UserListRow';
import type { EventAttendee } from '@/domain/events/social/eventAttendee';
import { useEventAttendees } from '@/hooks/event-detail/useEventAttendees';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

const renderAttendee: ListRenderItem<EventAttendee> = ({ item }) => <UserListRow user={item} />;

export function EventAttendeesScreen({ eventId, eventTitle }: { eventId: string; eventTitle?: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { attendees, isLoading, hasFailed, reload } = useEventAttendees(eventId);

  return (
    <Screen
      title={eventTitle ? t('events.goingWithTitle', { title: eventTitle }) : t('events.going')}
      onBack={() => goBackOrHome(router)}
      scroll={false}
      testID="event-attendees"
    >
      {isLoading && attendees.length === 0 ? (
        <LoadingState variant="skeleton" />
      ) : (
        <FlatList
          data={attendees}
          keyExtractor={({ userId }) => userId}
          renderItem={renderAttendee}
          ListHeaderComponent={
            <InlineError message={hasFailed ? t('events.loadAttendeesFailed') : null} onRetry={reload} />
          }
          ListEmptyComponent={
            hasFailed ? null : (
              <EmptyState title={t('events.attendeesEmptyTitle')} body={t('events.attendeesEmptyBody')} />
            )
          }
          contentContainerStyle={styles.list}
          initialNumToRender={6}
          maxToRenderPerBatch={5}
          updateCellsBatchingPeriod={40}
          windowSize={9}
          removeClippedSubviews
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 40 } });
