import { createInFlight } from '@/core/async/inFlight';
import type { BackendClient } from '@/core/backend/client';
import { getAuthAccountGeneration } from '@/core/session/sessionStore';
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import type { ActorProfile } from '@/domain/pulse/activity/activityNames';
import { readProfileCards } from '@/services/profile/profileCards';

type MemberCards = ReadonlyMap<string, ActorProfile>;

const reads = createInFlight<MemberCards>();

async function readMemberCards(client: BackendClient, ids: string[]): Promise<MemberCards> {
  const { data } = await readProfileCards(client, ids);
  const cards = new Map<string, ActorProfile>();
  for (const row of data) {
    cards.set(row.id, {
      displayName: trimToUndefined(row.display_name),
      username: trimToUndefined(row.username),
      avatarUrl: trimToUndefined(row.avatar_url),
    });
  }
  return cards;
}

export async function fetchMemberCards(
  client: BackendClient,
  memberIds: readonly unknown[],
): Promise<MemberCards> {
  const ids = unique(memberIds.filter(isUuid)).sort();
  if (ids.length === 0) return new Map();
  return reads.run(`${getAuthAccountGeneration()}:${ids.join()}`, () => readMemberCards(client, ids));
}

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
