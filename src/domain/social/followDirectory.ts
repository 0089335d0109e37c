import { foldText } from '@/core/text/fold';
import { trimToNull } from '@/core/text/trim';
import type { ListedMember } from '@/domain/profile/listedMember';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

export type ProfileFollowUser = ListedMember;

type PersonRow = Record<'display_name' | 'username' | 'avatar_url', string | null> & {
  user_id: string;
  is_verified: boolean;
};

/** The username without "@", because the screens add it themselves. */
export function resolveProfileFollowUsername({ username }: Pick<PersonRow, 'username'>): string | null {
  return trimToNull(username?.trim().replace(/^@/, ''));
}

export function mapProfileFollowUserRow(row: PersonRow): ProfileFollowUser | null {
  const displayName = trimToNull(row.display_name);
  if (!displayName) return null;
  return {
    userId: row.user_id,
    displayName,
    username: resolveProfileFollowUsername(row),
    avatarUrl: row.avatar_url,
    isVerified: row.is_verified,
  };
}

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
  return [displayName, localizeTeamName(displayName), username].some((text) =>
    foldText(text).includes(wanted),
  );
}
