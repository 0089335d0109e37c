import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function FanZoneBasicsRoute() {
  return <WorldCupSceneScreen type="fan_zone" step="basics" />;
}
