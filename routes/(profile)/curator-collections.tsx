import { OwnProfileRoute } from '@/components/professional/OwnProfileRoute';
import { lazyCuratedScreen } from '@/components/shell/lazyScreen';

const CuratorProfessionalScreen = lazyCuratedScreen((screens) => screens.CuratorProfessionalScreen);

export default function CuratorCollectionsRoute() {
  return (
    <OwnProfileRoute>
      {(id) => <CuratorProfessionalScreen mode="collections" curatorEntityId={id} />}
    </OwnProfileRoute>
  );
}
