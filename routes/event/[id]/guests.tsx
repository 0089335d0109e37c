import { EventCommentsScreen } from '@/components/event-room/EventCommentsScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function EventGuestsRoute() {
  return (
    <EventCommentsScreen
      eventId={useRouteParam('id') ?? ''}
      title={useRouteParam('title')}
      initialTab="guest_hub"
    />
  );
}
