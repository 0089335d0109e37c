import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const Screen = lazyProfessionalScreen((screens) => screens.ProfessionalAnalyticsV41Screen);

export default function PromoterPerformanceV41Route() {
  return <Screen role="promoter" entityId={useRouteParam('entityId')} />;
}
