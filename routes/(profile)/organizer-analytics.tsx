import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const Screen = lazyProfessionalScreen((screens) => screens.ProfessionalAnalyticsV41Screen);

export default function OrganizerAnalyticsV41Route() {
  return <Screen role="organizer" entityId={useRouteParam('entityId')} />;
}
