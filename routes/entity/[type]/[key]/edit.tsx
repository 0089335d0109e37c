import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const Screen = lazyProfessionalScreen((screens) => screens.EditClaimedEntityProfileScreen);

export default function EntityEditRoute() {
  return <Screen entityType={useRouteParam('type')} entityKey={useRouteParam('key')} />;
}
