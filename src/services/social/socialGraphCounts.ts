import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { readNumber, readRecord } from '@/core/values/read';

import { logSocialGraphQuery } from './socialGraphLog';

export type ProfileSocialGraphCounts = {
  followingCount: number;
  followersCount: number;
  /** True if the count could not be read. The count is then the last known one, or 0. */
  followingCountStale: boolean;
  followersCountStale: boolean;
};

export async function fetchProfileSocialGraphCounts(
  userId: string,
  known?: { followingCount?: number; followersCount?: number } | null,
): Promise<ProfileSocialGraphCounts> {
  const client = isUuid(userId) ? getSupabaseSafe() : null;
  const answer = await client?.rpc('get_profile_social_counts', { p_target_user_id: userId });
  const counts = readRecord(answer?.data);
  const following = readNumber(counts.followingCount);
  const followers = readNumber(counts.followersCount);
  const result = {
    followingCount: following ?? known?.followingCount ?? 0,
    followersCount: followers ?? known?.followersCount ?? 0,
    followingCountStale: following === null,
    followersCountStale: followers === null,
  };
  logSocialGraphQuery({ userId, ...result, error: answer?.error?.message });
  return result;
}
