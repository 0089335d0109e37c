/*
 * Asks the backend which followers of a subject the viewer knows, and gives an empty list for a
 * blank type or key, a missing client or a failed read.
 */
import { readOrEmpty } from './readOrEmpty';

export type FollowerYouKnow = {
  userId: string;
  username: string;
  displayName: string;
  avatarUrl: string | null;
};

export function fetchFollowersYouKnowForEntity({
  subjectType,
  subjectKey,
  limit = 20,
}: {
  subjectType: string;
  subjectKey: string;
  limit?: number;
}): Promise<FollowerYouKnow[]> {
  return readOrEmpty([], async (client) => {
    const [type, key] = [subjectType.trim(), subjectKey.trim()];
    if (!type || !key) return [];
    // A refused request leaves data null instead of throwing, and the fallback below turns that
    // into an empty list.
    const { data } = await client.rpc('get_followers_you_know_for_entity', {
      p_subject_type: type,
      p_subject_key: key,
      p_limit: limit,
    });
    return (data ?? []).map((row) => ({
      userId: row.user_id,
      username: row.username ?? '',
      displayName: row.display_name,
      avatarUrl: row.avatar_url,
    }));
  });
}
