import { keyValueStorage } from '@/platform/storage/keyValueStorage';

/** The card that offers pushes. */
export const PUSH_OFFER_TIP = 'push_offer';

/** Keeps a tip closed for the rest of this run when the device could not store that it was. */
const seenKeys = new Set<string>();

const toKey = (userId: string, tipId: string) => `oravine.contextual_tip_v1:${userId}:${tipId}`;

/** A tip counts as seen when storage cannot tell: better one missed than one that never goes away. */
export async function hasSeenContextualTip(userId: string, tipId: string): Promise<boolean> {
  const key = toKey(userId, tipId);
  return seenKeys.has(key) || (await keyValueStorage.getItem(key).catch(() => 'unknown')) !== null;
}

export async function markContextualTipSeen(userId: string, tipId: string): Promise<void> {
  const key = toKey(userId, tipId);
  seenKeys.add(key);
  await keyValueStorage.setItem(key, '1').catch(() => undefined);
}
