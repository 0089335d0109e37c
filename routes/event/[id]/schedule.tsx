import { FestivalScheduleScreen } from '@/components/festivals/FestivalScheduleScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function EventFestivalScheduleRoute() {
  return (
    <FestivalScheduleScreen parentEventId={useRouteParam('id') ?? ''} parentTitle={useRouteParam('title')} />
  );
}
