import { FollowingListScreen } from '@/components/social/directory/FollowingListScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function FollowingIndexRoute() {
  const userId = useRouteParam('userId');
  return <FollowingListScreen key={userId} targetUserId={userId} />;
}
