import { TypedFollowingListScreen } from '@/components/following/lists/TypedFollowingListScreen';

export default function FollowingOrganizersListScreen() {
  return <TypedFollowingListScreen tab="organizers" />;
}
