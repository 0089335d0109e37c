import { EventAttendeesScreen } from '@/components/event-detail/EventAttendeesScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function EventAttendeesRoute() {
  return <EventAttendeesScreen eventId={useRouteParam('id') ?? ''} eventTitle={useRouteParam('title')} />;
}
