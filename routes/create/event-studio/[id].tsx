import { lazyCreateScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CreatorStudioEventRoom = lazyCreateScreen((screens) => screens.CreatorStudioEventRoom);

export default function CreatorStudioEventRoute() {
  const eventId = useRouteParam('id') ?? '';
  return <CreatorStudioEventRoom key={eventId} eventId={eventId} />;
}
