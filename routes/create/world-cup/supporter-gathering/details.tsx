import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function SupporterGatheringDetailsRoute() {
  return <WorldCupSceneScreen type="supporter_gathering" step="details" />;
}
