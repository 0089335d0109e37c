import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const Screen = lazyProfessionalScreen((screens) => screens.PromoterAnalyticsScreen);

export default function PromoterAnalyticsRoute() {
  return <Screen entityId={useRouteParam('entityId')} />;
}
