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

type Ids = Iterable<string | null | undefined>;
type Summaries = Map<string, ProfileAvatarSummary>;

async function readSummaries(ids: Ids) {
  const summaries: Summaries = new Map();
  const client = getSupabaseSafe();
  if (!client) return { summaries };

  const { data: cards, error } = await readProfileCards(client, [...ids]);
  for (const card of cards) {
    summaries.set(card.id, {
      id: card.id,
      displayName: trimToUndefined(card.display_name),
      username: trimToUndefined(card.username),
      avatarUrl: sanitizeRemoteAvatarUrl(card.avatar_url),
      isVerified: isProfileVerified(card.is_verified),
    });
  }
  return { summaries, error };
}

/** After a failed read, the members that it was for are missing. */
export async function fetchProfileAvatarSummariesByIds(ids: Ids): Promise<Summaries> {
  return (await readSummaries(ids)).summaries;
}

/** Rejects if the read fails, so that it can be retried. */
export async function requireProfileAvatarSummaries(ids: Ids): Promise<Summaries> {
  const { summaries, error } = await readSummaries(ids);
  if (error) throw new Error(error.message, { cause: error });
  return summaries;
}
