import { OwnProfileRoute } from '@/components/professional/OwnProfileRoute';
import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';

const Screen = lazyProfessionalScreen((screens) => screens.ProfessionalManageDetailScreen);

export default function PromoterEventsRoute() {
  return <OwnProfileRoute>{(id) => <Screen role="promoter" entityId={id} />}</OwnProfileRoute>;
}
