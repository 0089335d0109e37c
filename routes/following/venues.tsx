import { TypedFollowingListScreen } from '@/components/following/lists/TypedFollowingListScreen';

export default function FollowingVenuesListScreen() {
  return <TypedFollowingListScreen tab="venues" />;
}
