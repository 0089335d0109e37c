import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const EventAttendeesScreen = lazyScreen((screens) => screens.EventAttendeesScreen);

export default function EventAttendeesRoute() {
  return <EventAttendeesScreen eventId={useRouteParam('id') ?? ''} eventTitle={useRouteParam('title')} />;
}
