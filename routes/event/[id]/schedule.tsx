import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const FestivalScheduleScreen = lazyScreen((screens) => screens.FestivalScheduleScreen);

export default function EventFestivalScheduleRoute() {
  return (
    <FestivalScheduleScreen parentEventId={useRouteParam('id') ?? ''} parentTitle={useRouteParam('title')} />
  );
}
