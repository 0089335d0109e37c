import { lazyScreen } from '@/components/shell/lazyScreen';

const TypedFollowingListScreen = lazyScreen((screens) => screens.TypedFollowingListScreen);

export default function FollowingVenuesListScreen() {
  return <TypedFollowingListScreen tab="venues" />;
}
