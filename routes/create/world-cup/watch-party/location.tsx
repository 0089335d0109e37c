import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function WatchPartyLocationRoute() {
  return <WorldCupSceneScreen type="watch_party" step="location" />;
}
