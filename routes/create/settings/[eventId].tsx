import { lazyCreateScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CreateSettingsScreen = lazyCreateScreen((screens) => screens.CreateSettingsScreen);

export default function CreateSettingsRoute() {
  const eventId = useRouteParam('eventId') ?? '';
  return <CreateSettingsScreen key={eventId} eventId={eventId} />;
}
