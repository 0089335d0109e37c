import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { useResponsive } from '@design/layout/useResponsive';
import { Badge } from '@design/surfaces/Badge';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventRoomLivePanel } from '@/components/audio-rooms/EventRoomLivePanel';
import { EventRoomSchedulePanel } from '@/components/festivals/EventRoomSchedulePanel';
import { isAudioRoomsFeatureEnabled } from '@/domain/audio-rooms/audioRoom';
import type { EventRoomPlanType } from '@/domain/event-room/roomPlan';
import {
  type EventRoomTab,
  resolveEventRoomEntryTab,
  resolveEventRoomTabs,
} from '@/domain/event-room/roomTabs';
import { useCommentThread } from '@/hooks/comments/useCommentThread';
import { useEventRoomPresence } from '@/hooks/event-room/useEventRoomPresence';
import { useRoomTab } from '@/hooks/event-room/useRoomTab';
import { useUnreadRoomMessages } from '@/hooks/event-room/useUnreadRoomMessages';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useReturnToPage } from '@/hooks/shell/useReturnToPage';
import type { EventRoomHeaderDetails } from '@/services/event-room/roomHeader';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { BlockListGate } from './BlockListGate';
import { EventRoomChat } from './chat/EventRoomChat';
import { EventRoomEventHeader } from './EventRoomEventHeader';
import { EventRoomSocialActions } from './EventRoomSocialActions';
import { EventGuestHubPanel } from './guests/EventGuestHubPanel';
import { EventRoomMediaPanel } from './media/EventRoomMediaPanel';
import { EventRoomPeoplePanel } from './people/EventRoomPeoplePanel';
import { EventRoomPlansPanel } from './plans/EventRoomPlansPanel';
import { RoomPane } from './RoomPane';
import { RoomTabBar } from './RoomTabBar';

/** In a lower window, such as a phone's browser held sideways, the conversation needs the height of what is above it. */
const LOWEST_FULL_ROOM = 480;

export type EventRoomProps = {
  eventId: string;
  header: EventRoomHeaderDetails | null;
  title?: string;
  isListing?: boolean;
  initialTab?: EventRoomTab | null;
  initialPlanType?: EventRoomPlanType | null;
  /** With "cover", the chat's draft asks about a cover charge. */
  initialPrompt?: 'cover';
};

export function EventRoom({
  eventId,
  header,
  title,
  isListing,
  initialTab,
  initialPlanType,
  initialPrompt,
}: EventRoomProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const returnToPage = useReturnToPage();
  const isLow = useResponsive().height < LOWEST_FULL_ROOM;
  const facts = {
    isFestivalHub: header?.isFestivalHub ?? false,
    isListing,
    audioRoomsEnabled: isAudioRoomsFeatureEnabled(),
  };
  const tabs = resolveEventRoomTabs(facts);
  const [tab, setTab] = useRoomTab(tabs, resolveEventRoomEntryTab(initialTab, facts));
  const [goingAloneRequests, setGoingAloneRequests] = useState(0);

  const thread = useCommentThread('event', eventId);
  const blocks = useBlockedUserIds();
  const presence = useEventRoomPresence(eventId);
  const unreadCount = useUnreadRoomMessages(eventId, tab === 'chat', thread.comments.at(-1)?.id);
  const { blockedUserIds } = blocks;

  function planMeetup() {
    setGoingAloneRequests((count) => count + 1);
    setTab('plans');
  }

  return (
    <Screen
      scroll={false}
      title={(isLow && header?.title) || (!header && title) || t('eventRoom.title')}
      onBack={() => goBackOrHome(router)}
      testID="event-room"
      actions={
        presence.activeCount > 0 && (
          <Badge
            style={styles.badge}
            tone="accent"
            icon="people"
            label={t('eventRoom.activeCount', { count: presence.activeCount })}
          />
        )
      }
    >
      {header && !isLow && (
        <EventRoomEventHeader
          event={header}
          onOpenEvent={() => returnToPage({ pathname: '/event/[id]', params: { id: eventId } })}
        />
      )}
      <RoomTabBar tabs={tabs} active={tab} unreadCount={unreadCount} onChange={setTab} />

      <RoomPane isActive={tab === 'schedule'}>
        <EventRoomSchedulePanel parentEventId={eventId} parentTitle={header?.title} />
      </RoomPane>
      <RoomPane isActive={tab === 'guest_hub'}>
        <EventGuestHubPanel eventId={eventId} isVisible={tab === 'guest_hub'} />
      </RoomPane>
      <RoomPane isActive={tab === 'chat'}>
        <EventRoomChat
          thread={thread}
          presence={presence}
          isBlockedUser={blocks.isBlockedUser}
          ticketUrl={header?.ticketUrl}
          asksAboutCover={initialPrompt === 'cover'}
          socialActions={
            isListing || isLow ? null : (
              <EventRoomSocialActions onViewPeople={() => setTab('people')} onPlanMeetup={planMeetup} />
            )
          }
        />
      </RoomPane>
      <RoomPane isActive={tab === 'people'}>
        <BlockListGate blocks={blocks} pane="people">
          <EventRoomPeoplePanel
            eventId={eventId}
            blockedUserIds={blockedUserIds}
            isVisible={tab === 'people'}
            event={header}
          />
        </BlockListGate>
      </RoomPane>
      <RoomPane isActive={tab === 'plans'}>
        <BlockListGate blocks={blocks} pane="plans">
          <EventRoomPlansPanel
            planRequests={goingAloneRequests}
            eventId={eventId}
            blockedUserIds={blockedUserIds}
            initialDraftKind={goingAloneRequests > 0 ? 'going_alone_link' : initialPlanType}
            requireMeetupDetails
            defaultMeetingAt={header?.timing.startTime ?? undefined}
            timeZone={header?.timeZone}
          />
        </BlockListGate>
      </RoomPane>
      <RoomPane isActive={tab === 'live'}>
        <BlockListGate blocks={blocks} pane="live">
          <EventRoomLivePanel eventId={eventId} blockedUserIds={blockedUserIds} isVisible={tab === 'live'} />
        </BlockListGate>
      </RoomPane>
      <RoomPane isActive={tab === 'media'}>
        <BlockListGate blocks={blocks} pane="media">
          <EventRoomMediaPanel
            eventId={eventId}
            cityKey={header?.cityKey ?? undefined}
            blockedUserIds={blockedUserIds}
            isVisible={tab === 'media'}
          />
        </BlockListGate>
      </RoomPane>
    </Screen>
  );
}

const styles = StyleSheet.create({ badge: { alignSelf: 'center' } });
