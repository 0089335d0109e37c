import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { LONG_LIST } from '@design/layout/longList';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { UserListRow } from '@/components/lists/UserListRow';
import { FollowButton } from '@/components/social/FollowButton';
import type { EventRoomHost } from '@/domain/event-room/roomPeople';
import { withoutBlockedMembers } from '@/domain/event-room/viewerFilters';
import { joinLine } from '@/domain/events/labels/displayText';
import type { EventAttendee } from '@/domain/events/social/eventAttendee';
import { canCheckInToEvent, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useEventRoomPeople } from '@/hooks/event-room/useEventRoomPeople';
import { useRoomCheckIn } from '@/hooks/event-room/useRoomCheckIn';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import type { EventRoomHeaderDetails } from '@/services/event-room/roomHeader';

const LISTS = ['going', 'interested', 'hereNow', 'hosts'] as const;

type ListName = (typeof LISTS)[number];
type Person = EventAttendee | EventRoomHost;

function PersonRow({ person, isViewer }: { person: Person; isViewer: boolean }) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const { userId, avatarUrl } = person;
  const name = localizeMemberName(person.displayName, t);
  const detail = 'role' in person ? t(`eventRoom.people.roles.${person.role}`) : null;

  return (
    <UserListRow
      user={{
        ...person,
        userId: userId ?? '',
        displayName: name,
        subtitle: joinLine(isViewer ? t('common.you') : null, detail),
      }}
      onPressProfile={userId ? () => openMember({ ...person, userId }) : undefined}
      rightAction={
        userId &&
        !isViewer && (
          <FollowButton
            compact
            subjectType="user"
            subjectKey={userId}
            displayName={name}
            avatarUrl={avatarUrl ?? undefined}
          />
        )
      }
    />
  );
}

type EventRoomPeoplePanelProps = {
  eventId: string;
  blockedUserIds: ReadonlySet<string>;
  isVisible: boolean;
  /** If null, offer check-in and let the backend decide whether it is possible now. */
  event: Pick<EventRoomHeaderDetails, 'timing' | 'isPlaceKnown'> | null;
};

export function EventRoomPeoplePanel({
  eventId,
  blockedUserIds,
  isVisible,
  event,
}: EventRoomPeoplePanelProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const people = useEventRoomPeople(eventId, isVisible);
  const { checkIn, isCheckingIn, error } = useRoomCheckIn(eventId, people.refresh);
  const [shown, setShown] = useState<ListName>('going');

  const visible = (list: ListName) => withoutBlockedMembers<Person>(people[list], blockedUserIds);
  const isHere = people.hereNow.some(({ userId }) => userId === viewerId);
  const isCheckInOpen =
    !event || (event.isPlaceKnown && canCheckInToEvent(resolveEventLifecycle(event.timing), event.timing));
  const countUnnamed = (list: ListName) => (list === 'hosts' ? 0 : people.unnamed[list]);
  function labelOf(list: ListName) {
    const isKnown = !people.isLoading && !people.unknown.some((unknown) => unknown === list);
    const count = isKnown ? `${visible(list).length + countUnnamed(list)}` : null;
    return joinLine(t(`eventRoom.people.lists.${list}`), count);
  }

  const empty = people.isLoading ? (
    <LoadingState variant="spinner" />
  ) : (
    <EmptyState
      variant="card"
      icon="people-outline"
      title={t(`eventRoom.people.empty.${shown}`)}
      actionLabel={t('eventRoom.seePeople')}
      onAction={shown !== 'going' && people.going.length > 0 ? () => setShown('going') : undefined}
    />
  );

  return (
    <FlatList
      {...LONG_LIST}
      testID="event-room-people"
      data={visible(shown)}
      keyExtractor={({ userId, displayName }) => userId ?? displayName}
      renderItem={({ item }) => (
        <PersonRow person={item} isViewer={viewerId !== null && item.userId === viewerId} />
      )}
      contentContainerStyle={styles.content}
      ListEmptyComponent={people.errorKey || countUnnamed(shown) > 0 ? null : empty}
      ListFooterComponent={
        countUnnamed(shown) > 0 ? (
          <Text variant="supporting" color="v3TextSecondary" style={styles.unnamed}>
            {t('eventRoom.people.unnamed', { people: countUnnamed(shown) })}
          </Text>
        ) : null
      }
      ListHeaderComponent={
        <View style={styles.header}>
          {isCheckInOpen && (
            <>
              <Text variant="supporting" color="v3TextSecondary">
                {t('eventRoom.people.intro')}
              </Text>
              <OvActionButton
                tone="secondary"
                label={t(isHere ? 'eventRoom.people.checkedIn' : 'eventRoom.people.checkIn')}
                disabled={isHere || people.isLoading}
                busy={isCheckingIn}
                onPress={checkIn}
              />
            </>
          )}
          {error && !isHere && (
            <Notice
              tone="error"
              message={error.message}
              actionLabel={t('common.openSettings')}
              onAction={error.needsLocation && canOpenAppSettings ? () => void openAppSettings() : undefined}
            />
          )}
          <ChoiceRail
            bleeds
            label={t('eventRoom.tabs.people')}
            choices={LISTS.map((value) => ({ value, label: labelOf(value) }))}
            value={shown}
            onChange={setShown}
          />
          <InlineError
            message={people.errorKey && t(people.errorKey)}
            onRetry={() => void people.refresh()}
          />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  content: { padding: 16, paddingBottom: 48 },
  header: { gap: 12, paddingBottom: 8 },
  unnamed: { paddingTop: 12 },
});
