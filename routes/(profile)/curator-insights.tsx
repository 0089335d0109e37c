import { OwnProfileRoute } from '@/components/professional/OwnProfileRoute';
import { lazyCuratedScreen } from '@/components/shell/lazyScreen';

const CuratorProfessionalScreen = lazyCuratedScreen((screens) => screens.CuratorProfessionalScreen);

export default function CuratorInsightsRoute() {
  return (
    <OwnProfileRoute>
      {(id) => <CuratorProfessionalScreen mode="insights" curatorEntityId={id} />}
    </OwnProfileRoute>
  );
}
