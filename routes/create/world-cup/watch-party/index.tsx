import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function WatchPartyBasicsRoute() {
  return <WorldCupSceneScreen type="watch_party" step="basics" />;
}
