import { lazyCuratedScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CuratorProfessionalScreen = lazyCuratedScreen((screens) => screens.CuratorProfessionalScreen);

export default function CuratorInsightsRoute() {
  return <CuratorProfessionalScreen mode="insights" curatorEntityId={useRouteParam('entityId') ?? ''} />;
}
