import { useRoomScope } from '@/hooks/event-room/useRoomScope';

import { EventRoom, type EventRoomProps } from './EventRoom';
import { EventRoomAccessBoundary } from './EventRoomAccessBoundary';

export function EventCommentsScreen(props: Omit<EventRoomProps, 'header'>) {
  return (
    <EventRoomAccessBoundary key={useRoomScope(props.eventId)} eventId={props.eventId}>
      {(header) => <EventRoom {...props} header={header} />}
    </EventRoomAccessBoundary>
  );
}
