import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { invalidateEventSocialCaches } from '@/core/cache/invalidation';
import { reloadOnReturn } from '@/core/realtime/foreground';
import { type CapturedAccount, captureAccount } from '@/core/session/account';
import type { Change, MemberStoreTools } from '@/core/storage/memberStore';
import { nowIso } from '@/core/time/instants';
import { isRecord } from '@/core/values/read';
import type { EngagementRecord } from '@/domain/social/engagement';
import { isOptimisticFriendlySocialWriteError } from '@/services/social/writeChecks';

import { addShadowDelta, getContentShadow, trackChange, updateContentShadow } from '../contentShadow';
import { createToggleQueue } from '../toggleQueue';

const fail = createFailures({ feature: 'engagement', action: 'toggle' });
const REFRESH_AFTER_TOGGLES_MS = 2000;

type Definition<Data, Target, Item = Target & EngagementRecord> = {
  shadow: { flag: 'isLiked' | 'isReposted'; delta: 'likeCountDelta' | 'repostCountDelta' };
  keyOf: (target: Target) => string;
  contentIdOf: (target: Target) => string;
  add: (target: Target) => Promise<BackendResult<Item>>;
  remove: (target: Target) => Promise<BackendResult<unknown>>;
  onConfirmed: (target: Target, isOn: boolean, userId: string) => void;
  itemsOf: (data: Data) => Item[];
  withItems: (items: Item[]) => Partial<Data>;
};

export const isEngagementList = <Item extends EngagementRecord>(data: unknown): data is Item[] =>
  Array.isArray(data) && data.every(isRecord);

/** The shared part of the like and repost stores. */
export function createEngagementList<Data, Target extends object>(
  store: MemberStoreTools<Data>,
  list: Definition<Data, Target>,
) {
  type Item = Target & EngagementRecord;

  const enqueue = createToggleQueue<BackendResult<Item | null>>();
  let refreshTimer: ReturnType<typeof setTimeout> | undefined;

  const getItems = () => list.itemsOf(store.get());
  const has = (key: string) => getItems().some((item) => list.keyOf(item) === key);

  const replace =
    (key: string, item: Item | null): Change<Data> =>
    (data) => {
      const others = list.itemsOf(data).filter((other) => list.keyOf(other) !== key);
      return list.withItems(item ? [item, ...others] : others);
    };

  /** Updates every copy of the item on screen to match the list. */
  function cover(key: string, wasOn: boolean): void {
    const isOn = has(key);
    updateContentShadow(key, { [list.shadow.flag]: isOn });
    addShadowDelta(key, list.shadow.delta, Number(isOn) - Number(wasOn));
  }

  async function refresh(): Promise<void> {
    const before = getItems();
    const result = await store.refresh();
    if (!result?.ok) return;
    // Clear flags from earlier taps, because they would hide changes made on another device.
    for (const key of new Set([...before, ...getItems()].map(list.keyOf)))
      if (getContentShadow(key) && !store.isUnderWay(key))
        updateContentShadow(key, { [list.shadow.flag]: undefined });
  }

  reloadOnReturn(store.get, refresh);

  const invent = (target: Target, kind: 'optimistic' | 'local', userId: string): Item => ({
    ...target,
    id: `${kind}_${Date.now()}`,
    userId,
    createdAt: nowIso(),
  });

  /** Some changes that the backend didn't store stay on this device, for example while writes are disabled. */
  async function write(target: Target, turnOn: boolean, account: CapturedAccount, userId: string) {
    if (!account.isCurrent()) return fail.accountChanged();
    const result: BackendResult<Item | null> = turnOn
      ? await list.add(target)
      : mapBackendResult(await list.remove(target), () => null);

    if (isOptimisticFriendlySocialWriteError(result))
      return createBackendSuccess(turnOn ? invent(target, 'local', userId) : null, 'fallback');
    if (result.ok && account.isCurrent()) {
      invalidateEventSocialCaches(list.contentIdOf(target));
      list.onConfirmed(target, turnOn, userId);
    }
    return result;
  }

  /**
   * Rejects with an "AbortError" if a newer toggle replaced this one, or if this one only repeats the previous toggle.
   */
  async function toggle(target: Target): Promise<boolean> {
    const account = captureAccount();
    if (!account.userId) return false;

    const key = list.keyOf(target);
    const wasOn = has(key);
    const turnOn = !wasOn;
    const attempt = store.attempt({
      key,
      change: replace(key, turnOn ? invent(target, 'optimistic', 'optimistic') : null),
      write: (userId) =>
        enqueue(`${account.generation}:${key}`, {
          turnOn,
          run: () => write(target, turnOn, account, userId),
        }),
      confirm: (item) => replace(key, item),
      answerFrom(data) {
        const stored = list.itemsOf(data).find((item) => list.keyOf(item) === key) ?? null;
        return (stored !== null) === turnOn ? stored : undefined;
      },
    });
    cover(key, wasOn);

    try {
      return (await attempt).ok;
    } finally {
      if (account.isCurrent()) {
        cover(key, getContentShadow(key)?.[list.shadow.flag] ?? has(key));
        clearTimeout(refreshTimer);
        refreshTimer = setTimeout(() => void refresh(), REFRESH_AFTER_TOGGLES_MS);
      }
    }
  }

  return {
    has: (target: Target) => has(list.keyOf(target)),
    toggle: (target: Target) => trackChange(list.keyOf(target), toggle(target)),
    refresh,
  };
}
