import type { BackendResult } from '@/core/backend/result';
import { invalidateEventSocialCaches } from '@/core/cache/invalidation';
import { type CapturedAccount, captureAccount, currentSessionOwnerId } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { clearOwnedAsyncJson, readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { nowIso } from '@/core/time/instants';
import { isRecord } from '@/core/values/read';
import type { EngagementRecord } from '@/domain/social/engagement';
import { isOptimisticFriendlySocialWriteError } from '@/services/social/writeChecks';

import { addShadowDelta, getContentShadow, updateContentShadow } from '../contentShadow';
import { createToggleQueue } from '../toggleQueue';

const REFRESH_AFTER_TOGGLES_MS = 2000;

export type EngagementStatus = { isRefreshing: boolean; error?: string; hydrated: boolean };

type Definition<Target, Item = Target & EngagementRecord> = {
  feature: string;
  storageKey: string;
  shadow: { flag: 'isLiked' | 'isReposted'; delta: 'likeCountDelta' | 'repostCountDelta' };
  keyOf: (target: Target) => string;
  contentIdOf: (target: Target) => string;
  add: (target: Target) => Promise<BackendResult<Item>>;
  remove: (target: Target) => Promise<BackendResult<unknown>>;
  fetchAll: () => Promise<BackendResult<Item[]>>;
  onConfirmed: (target: Target, isOn: boolean, userId: string) => void;
  getItems: () => Item[];
  setItems: (items: Item[]) => void;
  setStatus: (status: Partial<EngagementStatus>) => void;
};

/** The workings of the like and repost stores: a member's list, shown at once and written in turn. */
export function createEngagementList<Target extends object>(list: Definition<Target>) {
  type Item = Target & EngagementRecord;

  const enqueue = createToggleQueue();
  /** For each item with writes under way: how many, and what the backend last held. */
  const unsettled = new Map<string, { writes: number; confirmed: Item | undefined }>();
  let mutationEpoch = 0;
  let refreshTimer: ReturnType<typeof setTimeout> | undefined;

  const find = (key: string) => list.getItems().find((item) => list.keyOf(item) === key);
  const isItemList = (data: unknown): data is Item[] => Array.isArray(data) && data.every(isRecord);

  function replaceItems(items: Item[]) {
    list.setItems(items);
    writeOwnedAsyncJson(list.storageKey, items).catch(() => undefined);
  }

  function show(key: string, item: Item | undefined) {
    const step = Number(Boolean(item)) - Number(Boolean(find(key)));
    const others = list.getItems().filter((other) => list.keyOf(other) !== key);
    mutationEpoch += 1;
    replaceItems(item ? [item, ...others] : others);
    updateContentShadow(key, { [list.shadow.flag]: Boolean(item) });
    addShadowDelta(key, list.shadow.delta, step);
  }

  /** Takes the backend's list. A flag left by an earlier tap would hide what was changed on another device. */
  function adopt(items: Item[]) {
    const keys = new Set([...list.getItems(), ...items].map(list.keyOf));
    replaceItems(items);
    for (const key of keys) {
      if (getContentShadow(key)) updateContentShadow(key, { [list.shadow.flag]: undefined });
    }
  }

  async function refresh() {
    const account = captureAccount();
    const epoch = mutationEpoch;
    list.setStatus({ isRefreshing: true, error: undefined });
    const result = await list.fetchAll();
    if (!account.isCurrent()) return;

    // A list read before the latest toggle was written would undo it.
    if (result.ok && epoch === mutationEpoch && unsettled.size === 0) adopt(result.data);
    list.setStatus({
      isRefreshing: false,
      hydrated: true,
      error: result.ok ? undefined : result.error.message,
    });
  }

  async function load() {
    const account = captureAccount();
    if (!account.userId) return list.setStatus({ hydrated: true });

    list.setStatus({ isRefreshing: true });
    const { storageKey: key, feature } = list;
    const stored = await readOwnedAsyncJson({
      key,
      fallback: [],
      isData: isItemList,
      feature,
      source: 'load',
    });
    if (!account.isCurrent()) return;
    if (list.getItems().length === 0 && unsettled.size === 0) list.setItems(stored);
    await refresh();
  }

  const invent = (target: Target, kind: 'optimistic' | 'local', userId: string): Item => ({
    ...target,
    id: `${kind}_${Date.now()}`,
    userId,
    createdAt: nowIso(),
  });

  /** Answers what the backend now holds, or null when the write failed. */
  async function write(target: Target, turnOn: boolean, account: CapturedAccount, userId: string) {
    if (!account.isCurrent()) return null;
    const added = turnOn ? await list.add(target) : undefined;
    const result = added ?? (await list.remove(target));
    if (!account.isCurrent()) return null;

    if (result.ok) {
      invalidateEventSocialCaches(list.contentIdOf(target));
      list.onConfirmed(target, turnOn, userId);
      return { item: added?.ok ? added.data : undefined };
    }
    if (!isOptimisticFriendlySocialWriteError(result)) return null;
    return { item: turnOn ? invent(target, 'local', userId) : undefined };
  }

  /** True when the change took effect. Rejects with an "AbortError" when a newer toggle made it needless. */
  async function toggle(target: Target): Promise<boolean> {
    const account = captureAccount();
    const { userId } = account;
    if (!userId) return false;

    const key = list.keyOf(target);
    const state = unsettled.get(key) ?? { writes: 0, confirmed: find(key) };
    const turnOn = !find(key);
    unsettled.set(key, state);
    state.writes += 1;
    show(key, turnOn ? invent(target, 'optimistic', 'optimistic') : undefined);

    try {
      return await enqueue(`${account.generation}:${key}`, {
        turnOn,
        async run() {
          const written = await write(target, turnOn, account, userId);
          if (written) state.confirmed = written.item;
          return written !== null;
        },
      });
    } finally {
      state.writes -= 1;
      if (state.writes === 0 && unsettled.get(key) === state) settle(key, state.confirmed);
    }
  }

  function settle(key: string, confirmed: Item | undefined) {
    unsettled.delete(key);
    show(key, confirmed);
    clearTimeout(refreshTimer);
    refreshTimer = setTimeout(() => void refresh(), REFRESH_AFTER_TOGGLES_MS);
  }

  function reset() {
    clearTimeout(refreshTimer);
    unsettled.clear();
    list.setItems([]);
    list.setStatus({ isRefreshing: false, error: undefined, hydrated: false });
  }
  subscribeToAccountChange(reset);

  async function clearOnLogout(ownerId = currentSessionOwnerId()) {
    if (ownerId === currentSessionOwnerId()) reset();
    await clearOwnedAsyncJson(list.storageKey, { ownerId });
  }

  return {
    has: (target: Target) => find(list.keyOf(target)) !== undefined,
    toggle,
    load,
    refresh,
    clearOnLogout,
  };
}
