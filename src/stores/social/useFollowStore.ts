import { create } from 'zustand';

import { trackFollow, trackUnfollow } from '@/core/analytics/events';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { invalidateOnFollowChange } from '@/core/cache/invalidation';
import { reloadOnReturn } from '@/core/realtime/foreground';
import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import {
  captureAccount,
  currentSessionOwnerId,
  isCurrentSessionOwner,
  resolveAuthSessionUserIdFromStore,
} from '@/core/session/account';
import { clearOwnedAsyncJson, readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { captureError } from '@/core/telemetry/captureError';
import { nowIso } from '@/core/time/instants';
import { keepSame } from '@/core/values/edits';
import type { FollowItem, FollowSubjectType } from '@/domain/social/followItem';
import {
  collectFollowedUserIds,
  findFollow,
  followDedupeKey,
  type FollowInput,
  mergeRemoteFollowSnapshot,
  replaceFollow,
} from '@/domain/social/followList';
import { bumpFollowMutationEpoch, getFollowMutationEpoch } from '@/services/social/followEpoch';
import { followSubject, unfollowSubject } from '@/services/social/followWrites';
import { emitProfileFollowChanged } from '@/services/social/profileEvents';
import { fetchUserFollows } from '@/services/social/userFollows';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { clearProfileShadows, correctFollowShadows, updateProfileShadow } from './profileShadow';
import { createToggleQueue } from './toggleQueue';

const FOLLOWS_STORAGE_KEY = '@lumaroo/follows_v1';

type FollowState = {
  follows: FollowItem[];
  ownerUserId: string | null;
  isRefreshing: boolean;
  lastRefreshedAt: number | null;
  error: string | null;
  hydrated: boolean;
};

type FollowActions = {
  loadFollows: () => Promise<void>;
  refreshFollows: (options?: { force?: boolean }) => Promise<void>;
  /** Pass the epoch from before the list was read, so that an outdated list is ignored. */
  applyRemoteFollows: (follows: readonly FollowItem[], epoch: number, userId?: string) => void;
  follow: (input: FollowInput) => Promise<boolean>;
  unfollow: (input: FollowInput) => Promise<boolean>;
  /** Rejects with an "AbortError" if a newer toggle of the same subject replaces it. */
  toggleFollow: (input: FollowInput) => Promise<boolean>;
  isFollowing: (subjectType: FollowSubjectType, subjectKey: string) => boolean;
  clearOnLogout: (ownerId?: string | null) => Promise<void>;
};

const EMPTY: FollowState = {
  follows: [],
  ownerUserId: null,
  isRefreshing: false,
  lastRefreshedAt: null,
  error: null,
  hydrated: false,
};

function readPersistedFollows(): Promise<FollowItem[]> {
  return readOwnedAsyncJson({
    key: FOLLOWS_STORAGE_KEY,
    fallback: [],
    isData: (data): data is FollowItem[] => Array.isArray(data),
    feature: 'follow',
    source: 'followStore.readPersistedFollows',
  });
}

function buildOptimisticFollow(input: FollowInput): FollowItem {
  return {
    ...input,
    id: `optimistic_${Date.now()}`,
    avatarUrl: input.avatarUrl ?? null,
    createdAt: nowIso(),
  };
}

/** If the response got lost, reads the list to check whether the change was stored. */
async function storeFollow(
  input: FollowInput,
  isFollowing: boolean,
): Promise<BackendResult<FollowItem | undefined>> {
  const result = isFollowing
    ? await followSubject(input)
    : mapBackendResult(await unfollowSubject(input), () => undefined);
  if (result.ok || result.error.code !== 'NETWORK_ERROR') return result;

  const follows = await fetchUserFollows({ force: true });
  if (!follows.ok) return result;
  const follow = findFollow(follows.data, input);
  return Boolean(follow) === isFollowing ? createBackendSuccess(follow) : result;
}

export const useFollowStore = create<FollowState & FollowActions>((set, get) => {
  const enqueueToggle = createToggleQueue<boolean>();
  let stopRetrying: (() => void) | undefined;

  function endRetries(): void {
    stopRetrying?.();
    stopRetrying = undefined;
  }

  function adoptOwner(): string | null {
    const ownerUserId = currentSessionOwnerId();
    if (get().ownerUserId !== ownerUserId) set({ ...EMPTY, ownerUserId });
    return ownerUserId;
  }

  function commit(follows: FollowItem[]): void {
    set({ follows });
    useProfileStore.getState().applyFollowingCount(follows.length);
    // The stored list is only used to show something early at the next launch, so ignore errors.
    writeOwnedAsyncJson(FOLLOWS_STORAGE_KEY, follows, { expectedOwnerId: get().ownerUserId }).catch(
      () => undefined,
    );
  }

  function changeLocally(input: FollowInput, item: FollowItem | undefined): void {
    bumpFollowMutationEpoch();
    commit(replaceFollow(get().follows, input, item));
  }

  async function change(input: FollowInput, isFollowing: boolean): Promise<boolean> {
    const userId = adoptOwner();
    if (!userId) return false;

    const account = captureAccount();
    const earlier = findFollow(get().follows, input);
    changeLocally(input, isFollowing ? buildOptimisticFollow(input) : undefined);

    const stored = await storeFollow(input, isFollowing);
    if (!account.isCurrent()) return false;
    if (!stored.ok) {
      changeLocally(input, earlier);
      return false;
    }

    // This increases the epoch again, so that lists read during the write are ignored too.
    changeLocally(input, stored.data);
    const { subjectType, subjectKey } = input;
    if (subjectType === 'user') updateProfileShadow(subjectKey, { isFollowing });
    invalidateOnFollowChange();
    emitProfileFollowChanged({ userId, subjectType, subjectKey, isFollowing });
    void get().refreshFollows({ force: true });
    return true;
  }

  async function changeDirectly(input: FollowInput, action: 'follow' | 'unfollow'): Promise<boolean> {
    const account = captureAccount();
    const isConfirmed = await change(input, action === 'follow');
    if (!isConfirmed && account.userId && account.isCurrent())
      captureError(new Error(`${action}Subject_failed`), {
        feature: 'follow',
        source: `followStore.${action}`,
      });
    return isConfirmed;
  }

  reloadOnReturn(get, () => get().refreshFollows({ force: true }));

  return {
    ...EMPTY,

    async loadFollows() {
      adoptOwner();
      const account = captureAccount();
      const shown = get().follows;
      const stored = await readPersistedFollows();
      if (!account.isCurrent()) return;

      const isUntouched = get().follows === shown && shown.length === 0 && !get().hydrated;
      set({ hydrated: true, ...(isUntouched && { follows: stored }) });
      await get().refreshFollows();
    },

    async refreshFollows(options) {
      if (!resolveAuthSessionUserIdFromStore()) return set({ isRefreshing: false });

      adoptOwner();
      const account = captureAccount();
      const epoch = getFollowMutationEpoch();
      set({ isRefreshing: true, error: null });

      const result = await fetchUserFollows(options);
      if (!account.isCurrent()) return set({ isRefreshing: false });
      set({ isRefreshing: false, error: result.ok ? null : result.error.message });
      if (!result.ok) {
        stopRetrying ??= subscribeToRetryTimes(() => void get().refreshFollows());
        return;
      }
      endRetries();
      get().applyRemoteFollows(result.data, epoch);
    },

    applyRemoteFollows(snapshot, epoch, userId) {
      const ownerId = adoptOwner();
      if (!ownerId || ownerId !== (userId ?? ownerId) || epoch !== getFollowMutationEpoch()) return;

      const follows = mergeRemoteFollowSnapshot(get().follows, snapshot);
      if (!follows) return;
      set({ hydrated: true, lastRefreshedAt: Date.now() });
      commit(keepSame(get().follows, follows));
      correctFollowShadows(collectFollowedUserIds(follows));
    },

    follow: (input) => changeDirectly(input, 'follow'),
    unfollow: (input) => changeDirectly(input, 'unfollow'),

    async toggleFollow(input) {
      const ownerId = adoptOwner();
      if (!ownerId) return false;

      const turnOn = !findFollow(get().follows, input);
      const run = async () => isCurrentSessionOwner(ownerId) && change(input, turnOn);
      const isConfirmed = await enqueueToggle(`${ownerId}:${followDedupeKey(input)}`, { turnOn, run });
      if (isConfirmed) (turnOn ? trackFollow : trackUnfollow)(input.subjectKey, 'profile');
      return isConfirmed;
    },

    isFollowing(subjectType, subjectKey) {
      const { ownerUserId, follows } = get();
      return (
        isCurrentSessionOwner(ownerUserId) && findFollow(follows, { subjectType, subjectKey }) !== undefined
      );
    },

    async clearOnLogout(givenOwnerId) {
      const ownerId = givenOwnerId ?? get().ownerUserId;
      if (ownerId === get().ownerUserId) {
        endRetries();
        set(EMPTY);
      }
      clearProfileShadows();
      await clearOwnedAsyncJson(FOLLOWS_STORAGE_KEY, { ownerId });
    },
  };
});
