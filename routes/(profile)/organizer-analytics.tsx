import { OwnProfileRoute } from '@/components/professional/OwnProfileRoute';
import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';

const Screen = lazyProfessionalScreen((screens) => screens.ProfessionalAnalyticsV41Screen);

export default function OrganizerAnalyticsV41Route() {
  return <OwnProfileRoute>{(id) => <Screen role="organizer" entityId={id} />}</OwnProfileRoute>;
}
