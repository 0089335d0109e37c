import { getSupabaseSafe } from '@/core/backend/client';
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique } from '@/core/values/lists';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import { isProfileVerified } from '@/domain/profile/display/profileLabels';

export type ProfileAvatarSummary = {
  id: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string;
  isVerified: boolean;
};

/** More ids than this would make the request's address too long. */
const IDS_PER_REQUEST = 100;

/** Never fails: a member whose card could not be read is missing from the map. */
export async function fetchProfileAvatarSummariesByIds(
  ids: Iterable<string | null | undefined>,
): Promise<Map<string, ProfileAvatarSummary>> {
  const summaries = new Map<string, ProfileAvatarSummary>();
  const client = getSupabaseSafe();
  if (!client) return summaries;

  const answers = await Promise.all(
    chunk(unique(ids).filter(isUuid), IDS_PER_REQUEST).map(async (batch) =>
      client
        .from('profile_public_cards')
        .select('id, display_name, username, avatar_url, is_verified')
        .in('id', batch),
    ),
  );
  for (const card of answers.flatMap(({ data }) => data ?? [])) {
    if (!card.id) continue;
    summaries.set(card.id, {
      id: card.id,
      displayName: trimToUndefined(card.display_name),
      username: trimToUndefined(card.username),
      avatarUrl: sanitizeRemoteAvatarUrl(card.avatar_url),
      isVerified: isProfileVerified(card.is_verified),
    });
  }
  return summaries;
}
