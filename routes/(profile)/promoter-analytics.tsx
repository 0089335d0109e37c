import { OwnProfileRoute } from '@/components/professional/OwnProfileRoute';
import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';

const Screen = lazyProfessionalScreen((screens) => screens.PromoterAnalyticsScreen);

export default function PromoterAnalyticsRoute() {
  return <OwnProfileRoute>{(id) => <Screen entityId={id} />}</OwnProfileRoute>;
}
