import { EventCommentsScreen } from '@/components/event-room/EventCommentsScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function HospitalityEventCommentsRoute() {
  return <EventCommentsScreen isListing eventId={useRouteParam('id') ?? ''} title={useRouteParam('title')} />;
}
