import { lazyCuratedScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CuratorProfessionalScreen = lazyCuratedScreen((screens) => screens.CuratorProfessionalScreen);

export default function CuratorCollectionsRoute() {
  return <CuratorProfessionalScreen mode="collections" curatorEntityId={useRouteParam('entityId') ?? ''} />;
}
