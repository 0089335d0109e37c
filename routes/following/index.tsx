import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const FollowingListScreen = lazyScreen((screens) => screens.FollowingListScreen);

export default function FollowingIndexRoute() {
  const userId = useRouteParam('userId');
  return <FollowingListScreen key={userId} targetUserId={userId} />;
}
