import { OwnProfileRoute } from '@/components/professional/OwnProfileRoute';
import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';

const Screen = lazyProfessionalScreen((screens) => screens.ProfessionalManageDetailScreen);

export default function OrganizerEventsRoute() {
  return <OwnProfileRoute>{(id) => <Screen role="organizer" entityId={id} />}</OwnProfileRoute>;
}
