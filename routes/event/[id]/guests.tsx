import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const EventCommentsScreen = lazyScreen((screens) => screens.EventCommentsScreen);

export default function EventGuestsRoute() {
  return (
    <EventCommentsScreen
      eventId={useRouteParam('id') ?? ''}
      title={useRouteParam('title')}
      initialTab="guest_hub"
    />
  );
}
