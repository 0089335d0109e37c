import { getSupabaseSafe } from '@/core/backend/client';
import { trimToUndefined } from '@/core/text/trim';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import { isProfileVerified } from '@/domain/profile/display/profileLabels';

import { readProfileCards } from './profileCards';

export type ProfileAvatarSummary = {
  id: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string;
  isVerified: boolean;
};

export async function fetchProfileAvatarSummariesByIds(
  ids: Iterable<string | null | undefined>,
): Promise<Map<string, ProfileAvatarSummary>> {
  const summaries = new Map<string, ProfileAvatarSummary>();
  const client = getSupabaseSafe();
  if (!client) return summaries;

  const { data: cards } = await readProfileCards(client, [...ids]);
  for (const card of cards) {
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
