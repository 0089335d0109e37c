import { create } from 'zustand';

import { createInFlight } from '@/core/async/inFlight';
import { raceTimeout } from '@/core/async/timeout';
import { captureAccount, currentSessionOwnerId } from '@/core/session/account';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';
import {
  DEFAULT_NOTIFICATION_LEVEL,
  type EntityFollow,
  type NotificationLevel,
} from '@/domain/social/entityFollow';
import {
  fetchEntityFollows,
  followPublicEntity,
  UNFOLLOWED_NOTHING,
  unfollowPublicEntity,
} from '@/services/social/entityFollows';

const ENTITY_FOLLOWS_READ_TIMEOUT_MS = 10 * SECOND_MS;
const FRESH_FOR_MS = MINUTE_MS;
const PAUSE_AFTER_FAILURE_MS = 15 * SECOND_MS;

type EntityFollowsState = {
  /** Newest first. */
  follows: EntityFollow[];
  hydrated: boolean;
  isRefreshing: boolean;
  /** No automatic read starts before this time. */
  nextReadAt: number;
};

type EntityFollowsActions = {
  ensureLoaded: () => Promise<void>;
  refresh: () => Promise<void>;
  /** These two show the change at once, and answer whether the backend confirmed it. */
  follow: (entityId: string, level?: NotificationLevel) => Promise<boolean>;
  unfollow: (entityId: string) => Promise<boolean>;
  clearOnLogout: () => void;
};

const EMPTY: EntityFollowsState = { follows: [], hydrated: false, isRefreshing: false, nextReadAt: 0 };

/** The public entities that the signed-in member follows. It empties the moment the account changes. */
export const useEntityFollowsStore = create<EntityFollowsState & EntityFollowsActions>((set, get) => {
  const reads = createInFlight<void>();
  const pendingWrites = new Set<string>();
  /** A read cannot know of these, so it leaves them as they are. */
  let writtenDuringRead = new Set<string>();

  function clearOnLogout(): void {
    pendingWrites.clear();
    set(EMPTY);
  }

  subscribeToAccountChange(clearOnLogout);

  async function read(ownerId: string): Promise<void> {
    const account = captureAccount();
    writtenDuringRead = new Set(pendingWrites);
    set({ isRefreshing: true });

    const result = await raceTimeout(fetchEntityFollows(ownerId), ENTITY_FOLLOWS_READ_TIMEOUT_MS, () => null);
    if (!account.isCurrent()) return;

    const isWritten = ({ entityId }: EntityFollow) => writtenDuringRead.has(entityId);
    set({
      hydrated: true,
      isRefreshing: false,
      nextReadAt: Date.now() + (result?.ok ? FRESH_FOR_MS : PAUSE_AFTER_FAILURE_MS),
      ...(result?.ok && {
        follows: [...get().follows.filter(isWritten), ...result.data.filter((follow) => !isWritten(follow))],
      }),
    });
  }

  function show(entityId: string, follow: EntityFollow | undefined): void {
    const others = get().follows.filter((other) => other.entityId !== entityId);
    set({ follows: follow ? [follow, ...others] : others });
  }

  /** Without a level, the follow is removed. */
  async function write(entityId: string, level?: NotificationLevel): Promise<boolean> {
    const ownerId = confirmedMemberId();
    if (!ownerId || pendingWrites.has(entityId)) return false;

    const account = captureAccount();
    const earlier = get().follows.find((follow) => follow.entityId === entityId);
    pendingWrites.add(entityId);
    writtenDuringRead.add(entityId);
    show(
      entityId,
      level && {
        id: `optimistic_${entityId}`,
        entityId,
        createdAt: nowIso(),
        ...earlier,
        notificationLevel: level,
      },
    );

    const result = await (level
      ? followPublicEntity(entityId, level, ownerId)
      : unfollowPublicEntity(entityId, ownerId));
    if (!account.isCurrent()) return false;

    pendingWrites.delete(entityId);
    if (!result.ok) show(entityId, earlier);
    else if ('id' in result.data) show(entityId, result.data);
    if (result.ok || result.error.message !== UNFOLLOWED_NOTHING) return result.ok;

    await get().refresh();
    return !get().follows.some((follow) => follow.entityId === entityId);
  }

  return {
    ...EMPTY,
    clearOnLogout,

    async ensureLoaded() {
      if (Date.now() >= get().nextReadAt) await get().refresh();
    },

    async refresh() {
      const ownerId = confirmedMemberId();
      if (ownerId) await reads.run(String(captureAccount().generation), () => read(ownerId));
    },

    follow: (entityId, level = DEFAULT_NOTIFICATION_LEVEL) => write(entityId, level),
    unfollow: (entityId) => write(entityId),
  };
});

/** The store only ever holds the signed-in member's follows, so it is left alone when someone else is named. */
export function clearEntityFollowsStore(userId?: string | null): void {
  if (userId === undefined || userId === currentSessionOwnerId())
    useEntityFollowsStore.getState().clearOnLogout();
}
