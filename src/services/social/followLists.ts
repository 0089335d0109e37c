import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { uniqueBy } from '@/core/values/lists';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import {
  mapProfileFollowUserRow,
  type ProfileFollowUser,
  resolveProfileFollowUsername,
} from '@/domain/social/followDirectory';
import type { FollowItem } from '@/domain/social/followItem';
import { dedupeFollows, mapFollowRow } from '@/domain/social/followList';
import { resolveLocalProTeamProfile } from '@/domain/sports/catalogs/localProTeams';

import { logSocialGraphQuery } from './socialGraphLog';

const SOCIAL_LIST_PAGE_SIZE = 50;
const SOCIAL_LIST_MAX_ROWS = 1000;

const PEOPLE_LISTS = {
  followers: { procedure: 'get_user_followers_page', query: 'followers_list' },
  following: { procedure: 'get_user_following_page', query: 'following_users_list' },
} as const;

// The reads below fail with "RLS_DENIED" if `targetUserId` is a member who keeps their connections private.

async function readPeople(
  list: keyof typeof PEOPLE_LISTS,
  targetUserId?: string,
): Promise<BackendResult<ProfileFollowUser[]>> {
  const { procedure, query } = PEOPLE_LISTS[list];
  const read = await beginMemberRead({ feature: 'profile', action: query });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const userId = targetUserId ?? read.data.userId;
  if (!isUuid(userId)) return fail.invalid(`invalid_${list}_target_user_id`, { sourceStatus: 'fallback' });

  const people: ProfileFollowUser[] = [];
  let cursor: { follow_created_at: string; follow_id: string } | undefined;
  for (let offset = 0; offset < SOCIAL_LIST_MAX_ROWS; offset += SOCIAL_LIST_PAGE_SIZE) {
    const { data, error } = await client.rpc(procedure, {
      p_target_user_id: userId,
      p_limit: SOCIAL_LIST_PAGE_SIZE,
      p_cursor_created_at: cursor?.follow_created_at,
      p_cursor_follow_id: cursor?.follow_id,
    });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) {
      logSocialGraphQuery({ userId, query, error: error.message });
      if (cursor) break;
      return fail.fromDatabase(error, { sourceStatus: 'fallback' });
    }

    people.push(...data.flatMap((row) => mapProfileFollowUserRow(row) ?? []));
    if (data.length < SOCIAL_LIST_PAGE_SIZE) break;
    cursor = data.at(-1);
  }
  logSocialGraphQuery({ userId, query, rowCount: people.length });
  return createBackendSuccess(uniqueBy(people, (person) => person.userId));
}

export const fetchUserFollowersList = neverThrowing(
  { feature: 'profile', message: 'followers_read_failed' },
  (targetUserId?: string) => readPeople('followers', targetUserId),
);

export const fetchUserFollowingItems = neverThrowing(
  { feature: 'profile', message: 'following_items_failed' },
  async (targetUserId?: string): Promise<BackendResult<FollowItem[]>> => {
    const read = await beginMemberRead({ feature: 'profile', action: 'fetchFollowingItems' });
    if (!read.ok) return read;

    const { client, userId, account, fail } = read.data;
    const target = targetUserId ?? userId;
    if (!isUuid(target))
      return fail.invalid('invalid_following_target_user_id', { sourceStatus: 'fallback' });

    const { data, error } = await client.rpc('get_user_following_items', {
      p_target_user_id: target,
      p_limit: SOCIAL_LIST_MAX_ROWS,
    });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

    const items = data.flatMap((row) => {
      const display_name = resolveLocalProTeamProfile(row.subject_key)?.name ?? row.display_name;
      // If the name of a followed subject is unknown, show the subject only to the follower.
      if (!display_name && target !== userId) return [];
      const item = mapFollowRow({
        ...row,
        display_name,
        id: `${row.subject_type}:${row.subject_key}`,
        avatar_url: sanitizeRemoteAvatarUrl(row.avatar_url) ?? null,
        created_at: row.followed_at,
      });
      return item
        ? { ...item, username: resolveProfileFollowUsername(row), isVerified: row.is_verified }
        : [];
    });
    return createBackendSuccess(dedupeFollows(items));
  },
);
