import type { BackendClient } from '@/core/backend/client';
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import type { ActorProfile } from '@/domain/pulse/activity/activityNames';

/** Names and pictures by member id. A failed read knows nobody. */
export async function fetchMemberCards(
  client: BackendClient,
  memberIds: readonly unknown[],
): Promise<Map<string, ActorProfile>> {
  const ids = unique(memberIds.filter(isUuid));
  const cards = new Map<string, ActorProfile>();
  if (ids.length === 0) return cards;

  const { data } = await client
    .from('profile_public_cards')
    .select('id, display_name, username, avatar_url')
    .in('id', ids);
  for (const row of data ?? []) {
    if (!row.id) continue;
    cards.set(row.id, {
      displayName: trimToUndefined(row.display_name),
      username: trimToUndefined(row.username),
      avatarUrl: trimToUndefined(row.avatar_url),
    });
  }
  return cards;
}

/** An item whose creator cannot be read keeps its placeholder name. */
export async function attachCreators<Item extends { creatorId?: string; creatorName?: string }>(
  client: BackendClient,
  items: Item[],
): Promise<Item[]> {
  const cards = await fetchMemberCards(
    client,
    items.map(({ creatorId }) => creatorId),
  );
  return items.map((item) => {
    const card = cards.get(item.creatorId ?? '');
    const creatorName = card?.displayName ?? card?.username;
    return creatorName ? { ...item, creatorName, creatorAvatarUrl: card?.avatarUrl } : item;
  });
}
