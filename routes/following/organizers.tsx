import { lazyScreen } from '@/components/shell/lazyScreen';

const TypedFollowingListScreen = lazyScreen((screens) => screens.TypedFollowingListScreen);

export default function FollowingOrganizersListScreen() {
  return <TypedFollowingListScreen tab="organizers" />;
}
