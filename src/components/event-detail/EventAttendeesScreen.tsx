import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { UserListRow } from '@/components/lists/UserListRow';
import { guestPartySize } from '@/domain/event-room/guestHub';
import { useEventAttendees } from '@/hooks/event-detail/useEventAttendees';
import { useEventSocialCounts } from '@/hooks/events/useEventSocialCounts';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

export function EventAttendeesScreen({ eventId, eventTitle }: { eventId: string; eventTitle?: string }) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const { attendees, isLoading, hasFailed, reload } = useEventAttendees(eventId);
  const { counts } = useEventSocialCounts(eventId);
  const unnamed = isLoading || hasFailed ? 0 : counts.goingCount - attendees.length;
  const failure = t('events.loadAttendeesFailed');
  const describeParty = (companions = 0) =>
    companions > 0 ? t('guestHub.partySize', { size: guestPartySize(companions) }) : undefined;

  return (
    <FilterListScreen
      title={eventTitle ? t('events.goingWithTitle', { title: eventTitle }) : t('events.going')}
      items={attendees}
      keyExtractor={({ userId }) => userId}
      renderItem={(attendee) => (
        <UserListRow
          user={{ ...attendee, subtitle: describeParty(attendee.companionCount) }}
          onPressProfile={() => openMember(attendee)}
        />
      )}
      listHeaderComponent={
        unnamed > 0 ? (
          <Text variant="supporting" color="v3TextSecondary">
            {t('eventRoom.people.unnamed', { people: unnamed })}
          </Text>
        ) : null
      }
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
