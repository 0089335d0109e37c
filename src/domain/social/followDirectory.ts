import { foldText } from '@/core/text/fold';

export type ProfileFollowUser = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  isVerified: boolean;
};

export type FollowerTab = 'all' | 'following' | 'not_following';

export function filterFollowersByTab(
  followers: readonly ProfileFollowUser[],
  tab: FollowerTab,
  followedUserIds: ReadonlySet<string>,
): ProfileFollowUser[] {
  return followers.filter(
    ({ userId }) => tab === 'all' || followedUserIds.has(userId) === (tab === 'following'),
  );
}

export function matchesDirectorySearch(
  { displayName, username }: { displayName: string; username?: string | null },
  query: string,
): boolean {
  const wanted = foldText(query.trim().replace(/^@/, ''));
  return foldText(displayName).includes(wanted) || foldText(username).includes(wanted);
}
