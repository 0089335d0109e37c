import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const FollowersListScreen = lazyScreen((screens) => screens.FollowersListScreen);

export default function FollowersIndexRoute() {
  const userId = useRouteParam('userId');
  return <FollowersListScreen key={userId} targetUserId={userId} />;
}
