import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function WatchPartyPreviewRoute() {
  return <WorldCupSceneScreen type="watch_party" step="preview" />;
}
