/*
 * Shows the room of one festival set as four tabs: chat, people, plans and media. The active tab
 * is passed to the panes, and to the people and media panels as their visibility. The block list
 * is loaded once here and shared by the three panels behind a gate. Chat uses the set's own room
 * id, while the panels work with the parent festival's event id.
 */
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { BlockListGate } from '@/components/event-room/BlockListGate';
import { EventRoomMediaPanel } from '@/components/event-room/media/EventRoomMediaPanel';
import { EventRoomPeoplePanel } from '@/components/event-room/people/EventRoomPeoplePanel';
import { EventRoomPlansPanel } from '@/components/event-room/plans/EventRoomPlansPanel';
import { RoomPane } from '@/components/event-room/RoomPane';
import { RoomTabBar } from '@/components/event-room/RoomTabBar';
import type { FestivalSession } from '@/domain/festivals/festivalSession';
import { useRoomTab } from '@/hooks/event-room/useRoomTab';
import { useFestivalHeader } from '@/hooks/festivals/useFestivalHeader';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';

import { SessionChat } from './SessionChat';

/**
 * The constant tuple gives the tab names as literal types, so a misspelt name in a comparison
 * below fails to compile.
 */
const TABS = ['chat', 'people', 'plans', 'media'] as const;

export function SessionRoom({ session }: { session: FestivalSession }) {
  const { t } = useAppTranslation();
  const blocks = useBlockedUserIds();
  const [tab, setTab] = useRoomTab(TABS, 'chat');
  const festival = useFestivalHeader(session.parentEventId);
  // The event id is the festival's, not the set's, so people and media are asked for at festival
  // level. Only the plans panel also gets the session id, along with the artist, start and time
  // zone as defaults for a new plan.
  const room = { eventId: session.parentEventId, blockedUserIds: blocks.blockedUserIds };

  // A set without a social room has no thread to load, so its chat pane shows the archived text
  // instead. The other tabs do not depend on that room and stay usable.
  return (
    <>
      <RoomTabBar tabs={TABS} active={tab} onChange={setTab} />
      <RoomPane isActive={tab === 'chat'}>
        {session.socialRoomId ? (
          <SessionChat roomId={session.socialRoomId} />
        ) : (
          <EmptyState title={t('comments.archived')} />
        )}
      </RoomPane>
      <RoomPane isActive={tab === 'people'}>
        <BlockListGate blocks={blocks} pane="people">
          <EventRoomPeoplePanel {...room} isVisible={tab === 'people'} event={festival ?? null} />
        </BlockListGate>
      </RoomPane>
      <RoomPane isActive={tab === 'plans'}>
        <BlockListGate blocks={blocks} pane="plans">
          <EventRoomPlansPanel
            {...room}
            festivalSessionId={session.id}
            defaultTitlePrefix={session.artistName}
            defaultMeetingAt={session.startsAt}
            timeZone={session.timezone}
          />
        </BlockListGate>
      </RoomPane>
      <RoomPane isActive={tab === 'media'}>
        <BlockListGate blocks={blocks} pane="media">
          <EventRoomMediaPanel {...room} isVisible={tab === 'media'} />
        </BlockListGate>
      </RoomPane>
    </>
  );
}
