import { FollowersListScreen } from '@/components/social/directory/FollowersListScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function FollowersIndexRoute() {
  const userId = useRouteParam('userId');
  return <FollowersListScreen key={userId} targetUserId={userId} />;
}
