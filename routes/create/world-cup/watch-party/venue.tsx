import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function WatchPartyVenueRoute() {
  return <WorldCupSceneScreen type="watch_party" step="location" />;
}
