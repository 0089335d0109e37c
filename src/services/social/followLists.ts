import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { uniqueBy } from '@/core/values/lists';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import type { ProfileFollowUser } from '@/domain/social/followDirectory';
import type { FollowItem } from '@/domain/social/followItem';
import { dedupeFollows, mapFollowRow } from '@/domain/social/followList';

const SOCIAL_LIST_PAGE_SIZE = 50;
const SOCIAL_LIST_MAX_ROWS = 1000;

/**
 * A member's followers, newest first; by default the signed-in member's. A failure after the first page answers
 * what has been read. Both reads here fail as "RLS_DENIED" for someone who keeps their connections private.
 */
export async function fetchUserFollowersList(
  targetUserId?: string,
): Promise<BackendResult<ProfileFollowUser[]>> {
  const read = await beginMemberRead({ feature: 'profile', action: 'fetchFollowers' });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  const target = targetUserId ?? userId;
  if (!isUuid(target)) return fail.invalid('invalid_followers_target_user_id', { sourceStatus: 'fallback' });

  const followers: ProfileFollowUser[] = [];
  let cursor: { follow_created_at: string; follow_id: string } | undefined;
  for (let offset = 0; offset < SOCIAL_LIST_MAX_ROWS; offset += SOCIAL_LIST_PAGE_SIZE) {
    const { data, error } = await client.rpc('get_user_followers_page', {
      p_target_user_id: target,
      p_limit: SOCIAL_LIST_PAGE_SIZE,
      p_cursor_created_at: cursor?.follow_created_at,
      p_cursor_follow_id: cursor?.follow_id,
    });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error && !cursor) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
    if (error) break;

    for (const { user_id, display_name, username, avatar_url, is_verified } of data) {
      const displayName = trimToNull(display_name);
      if (displayName)
        followers.push({
          userId: user_id,
          displayName,
          username,
          avatarUrl: avatar_url,
          isVerified: is_verified,
        });
    }
    if (data.length < SOCIAL_LIST_PAGE_SIZE) break;
    cursor = data.at(-1);
  }
  return createBackendSuccess(uniqueBy(followers, (follower) => follower.userId));
}

/** Everything that a member follows, newest first. */
export async function fetchUserFollowingItems(targetUserId?: string): Promise<BackendResult<FollowItem[]>> {
  const read = await beginMemberRead({ feature: 'profile', action: 'fetchFollowingItems' });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  const target = targetUserId ?? userId;
  if (!isUuid(target)) return fail.invalid('invalid_following_target_user_id', { sourceStatus: 'fallback' });

  const { data, error } = await client.rpc('get_user_following_items', {
    p_target_user_id: target,
    p_limit: SOCIAL_LIST_MAX_ROWS,
  });
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

  const items = data.flatMap((row) => {
    const item = mapFollowRow({
      ...row,
      id: `${row.subject_type}:${row.subject_key}`,
      avatar_url: sanitizeRemoteAvatarUrl(row.avatar_url) ?? null,
      created_at: row.followed_at,
    });
    return item ? { ...item, username: row.username } : [];
  });
  return createBackendSuccess(dedupeFollows(items));
}
