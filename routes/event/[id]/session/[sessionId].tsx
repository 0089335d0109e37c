import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const FestivalSessionDetailScreen = lazyScreen((screens) => screens.FestivalSessionDetailScreen);

export default function EventFestivalSessionRoute() {
  return (
    <FestivalSessionDetailScreen
      parentEventId={useRouteParam('id') ?? ''}
      sessionId={useRouteParam('sessionId') ?? ''}
      parentTitle={useRouteParam('title')}
    />
  );
}
