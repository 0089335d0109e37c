import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { UserListRow } from '@/components/lists/UserListRow';
import { useEventAttendees } from '@/hooks/event-detail/useEventAttendees';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

export function EventAttendeesScreen({ eventId, eventTitle }: { eventId: string; eventTitle?: string }) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const { attendees, isLoading, hasFailed, reload } = useEventAttendees(eventId);
  const failure = t('events.loadAttendeesFailed');

  return (
    <FilterListScreen
      title={eventTitle ? t('events.goingWithTitle', { title: eventTitle }) : t('events.going')}
      items={attendees}
      keyExtractor={({ userId }) => userId}
      renderItem={(attendee) => (
        <UserListRow
          user={attendee}
          onPressProfile={() => openMember({ ...attendee, eventId, eventTitle })}
        />
      )}
      isLoading={isLoading && attendees.length === 0}
      onRefresh={reload}
      isOutdated={hasFailed && attendees.length > 0}
      outdatedMessage={failure}
      empty={
        hasFailed
          ? {
              icon: 'cloud-offline-outline',
              title: failure,
              actionLabel: t('common.retry'),
              onAction: reload,
            }
          : {
              icon: 'people-outline',
              title: t('events.attendeesEmptyTitle'),
              body: t('events.attendeesEmptyBody'),
            }
      }
      testID="event-attendees"
    />
  );
}
