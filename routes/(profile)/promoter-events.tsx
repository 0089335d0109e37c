import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const Screen = lazyProfessionalScreen((screens) => screens.ProfessionalManageDetailScreen);

export default function PromoterEventsRoute() {
  return <Screen role="promoter" entityId={useRouteParam('entityId')} />;
}
