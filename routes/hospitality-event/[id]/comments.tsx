import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const EventCommentsScreen = lazyScreen((screens) => screens.EventCommentsScreen);

export default function HospitalityEventCommentsRoute() {
  return <EventCommentsScreen isListing eventId={useRouteParam('id') ?? ''} title={useRouteParam('title')} />;
}
