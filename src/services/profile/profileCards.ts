import type { BackendClient } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique } from '@/core/values/lists';

/** The backend ignores any further ids in a request. */
const IDS_PER_REQUEST = 100;

/** The result lacks members without a profile, and members who have blocked the reader. */
export async function readProfileCards(client: BackendClient, userIds: readonly unknown[]) {
  const answers = await Promise.all(
    chunk(unique(userIds.filter(isUuid)), IDS_PER_REQUEST).map(async (p_ids) =>
      client.rpc('get_profile_cards', { p_ids }),
    ),
  );
  return {
    data: answers.flatMap(({ data }) => data ?? []),
    error: answers.find(({ error }) => error)?.error ?? null,
  };
}
