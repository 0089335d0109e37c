import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const WorldCupSceneScreen = lazyCreateScreen((screens) => screens.WorldCupSceneScreen);

export default function FanMeetupBasicsRoute() {
  return <WorldCupSceneScreen type="fan_meetup" step="basics" />;
}
