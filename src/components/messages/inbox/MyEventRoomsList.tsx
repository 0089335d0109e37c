import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { SectionHeader } from '@design/text/SectionHeader';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import { resolvePlanCityKey } from '@/domain/event-detail/plans/travelPlans';
import { eventChatHref } from '@/domain/event-room/chatHref';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { type MyEventRoom, useMyEventRooms } from '@/hooks/messages/useMyEventRooms';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { goHome } from '@/services/shell/navigation/leaveScreen';

const PREVIEWED_ROOMS = 3;

export function MyEventRoomsList({ isPreview = false }: { isPreview?: boolean }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data, status, reload } = useMyEventRooms();
  const rooms = isPreview ? data?.slice(0, PREVIEWED_ROOMS) : data;
  const hasMore = data !== undefined && data.length > (rooms?.length ?? 0);

  return (
    <View style={styles.list} testID="my-event-rooms">
      {isPreview && (
        <SectionHeader
          title={t('inbox.eventRooms.heading')}
          actionLabel={hasMore ? t('common.seeAll') : undefined}
          onAction={() => router.push('/inbox/event-chats')}
        />
      )}
      {status === 'loading' && <LoadingState bleeds />}
      {status === 'failed' && (
        <EmptyState
          eyebrow={t('states.couldNotLoad')}
          title={t('inbox.eventRooms.errorTitle')}
          body={t('inbox.eventRooms.errorBody')}
          actionLabel={t('common.tryAgain')}
          onAction={() => void reload()}
        />
      )}
      {data?.length === 0 && (
        <EmptyState
          icon="chatbubbles-outline"
          title={t('inbox.eventRooms.emptyTitle')}
          body={t('inbox.eventRooms.emptyBody')}
          actionLabel={t('inbox.eventRooms.emptyCta')}
          onAction={() => goHome(router)}
        />
      )}
      {rooms?.map((room) => (
        <EventRoomCard key={room.event.id} {...room} />
      ))}
    </View>
  );
}

function EventRoomCard({ event, rsvpStatus }: MyEventRoom) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const look = useEventCardLook('room', event.category);
  const cityKey = event.sourceCityKey ?? resolvePlanCityKey(event);
  const { id, title = '' } = event;
  return (
    <EventPreviewCard
      eventId={id}
      title={title}
      startTime={event.date}
      allDay={event.isAllDay}
      timeZone={resolveEventTimeZone({ timeZone: event.timeZone, cityKey })}
      imageUrl={event.imageUrl}
      subtitle={joinLine(
        event.isPostponed ? t('myPlansV31.postponed') : null,
        t(`inbox.eventRooms.status.${rsvpStatus}`),
        translateKnownCopy(event.venue ?? event.city, t),
      )}
      look={look}
      actionLabel={t('inbox.eventRooms.open')}
      onPress={() => router.push(eventChatHref(id, title))}
    />
  );
}

const styles = StyleSheet.create({ list: { gap: 12, paddingVertical: 8 } });
