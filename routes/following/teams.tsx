import { TypedFollowingListScreen } from '@/components/following/lists/TypedFollowingListScreen';

export default function FollowingTeamsListScreen() {
  return <TypedFollowingListScreen tab="teams" />;
}
