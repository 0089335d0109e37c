import { FestivalSessionDetailScreen } from '@/components/festivals/FestivalSessionDetailScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function EventFestivalSessionRoute() {
  return (
    <FestivalSessionDetailScreen
      parentEventId={useRouteParam('id') ?? ''}
      sessionId={useRouteParam('sessionId') ?? ''}
      parentTitle={useRouteParam('title')}
    />
  );
}
