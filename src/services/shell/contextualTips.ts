import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const PUSH_OFFER_TIP = 'push_offer';

/**
 * The tips that members have closed since the app started. They stay closed even if the device could not store that.
 */
const seenKeys = new Set<string>();

const toKey = (userId: string, tipId: string) => `oravine.contextual_tip_v1:${userId}:${tipId}`;

/** Also returns true if storage cannot be read. Missing a tip is better than a tip that never goes away. */
export async function hasSeenContextualTip(userId: string, tipId: string): Promise<boolean> {
  const key = toKey(userId, tipId);
  return seenKeys.has(key) || (await keyValueStorage.getItem(key).catch(() => 'unknown')) !== null;
}

export async function markContextualTipSeen(userId: string, tipId: string): Promise<void> {
  const key = toKey(userId, tipId);
  seenKeys.add(key);
  await keyValueStorage.setItem(key, '1').catch(() => undefined);
}
