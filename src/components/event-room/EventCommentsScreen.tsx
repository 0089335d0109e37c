import { EventNotFoundState } from '@/components/events/EventNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { useRoomScope } from '@/hooks/event-room/useRoomScope';

import { EventRoom, type EventRoomProps } from './EventRoom';
import { EventRoomAccessBoundary } from './EventRoomAccessBoundary';

export function EventCommentsScreen(props: Omit<EventRoomProps, 'header'>) {
  const scope = useRoomScope(props.eventId);
  if (!isUuid(props.eventId)) return <EventNotFoundState />;
  return (
    <EventRoomAccessBoundary key={scope} eventId={props.eventId}>
      {(header) => <EventRoom {...props} header={header} />}
    </EventRoomAccessBoundary>
  );
}
