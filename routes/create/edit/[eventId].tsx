import { lazyCreateScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CreateEditEventRedirect = lazyCreateScreen((screens) => screens.CreateEditEventRedirect);

export default function CreateEditEventRoute() {
  const eventId = useRouteParam('eventId')?.trim() ?? '';
  return <CreateEditEventRedirect key={eventId} eventId={eventId} />;
}
