import { withTimeout } from '@/core/async/timeout';
import { mapBackendResult } from '@/core/backend/result';
import { reloadOnReturn } from '@/core/realtime/foreground';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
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

type EntityFollows = { follows: EntityFollow[] };

type EntityFollowsActions = {
  ensureLoaded: () => Promise<void>;
  refresh: () => Promise<void>;
  follow: (entityId: string, level?: NotificationLevel) => Promise<boolean>;
  unfollow: (entityId: string) => Promise<boolean>;
};

const replace =
  (entityId: string, follow?: EntityFollow): Change<EntityFollows> =>
  ({ follows }) => {
    const others = follows.filter((other) => other.entityId !== entityId);
    return { follows: follow ? [follow, ...others] : others };
  };

export const useEntityFollowsStore = createMemberStore<EntityFollows, EntityFollowsActions>({
  feature: 'entityFollow',
  empty: { follows: [] },
  fetch: async (ownerId) =>
    mapBackendResult(
      await withTimeout(fetchEntityFollows(ownerId), ENTITY_FOLLOWS_READ_TIMEOUT_MS),
      (follows) => ({ follows }),
    ),

  actions({ get, refresh: read, attempt, isUnderWay }) {
    const find = (entityId: string) => get().follows.find((follow) => follow.entityId === entityId);

    async function refresh(options?: Parameters<typeof read>[0]): Promise<void> {
      if (confirmedMemberId()) await read(options);
    }

    async function follow(entityId: string, level = DEFAULT_NOTIFICATION_LEVEL): Promise<boolean> {
      if (!confirmedMemberId() || isUnderWay(entityId)) return false;
      const id = `optimistic_${entityId}`;
      const shown = { id, entityId, createdAt: nowIso(), ...find(entityId), notificationLevel: level };
      const result = await attempt({
        key: entityId,
        change: replace(entityId, shown),
        write: (ownerId) => followPublicEntity(entityId, level, ownerId),
        confirm: (confirmed) => replace(entityId, confirmed),
        answerFrom: ({ follows }) =>
          follows.find((other) => other.entityId === entityId && other.notificationLevel === level),
      });
      return result.ok;
    }

    async function unfollow(entityId: string): Promise<boolean> {
      if (!confirmedMemberId() || isUnderWay(entityId)) return false;
      const result = await attempt({
        key: entityId,
        change: replace(entityId),
        write: (ownerId) => unfollowPublicEntity(entityId, ownerId),
        answerFrom: ({ follows }) =>
          follows.some((other) => other.entityId === entityId) ? undefined : { removed: true },
      });
      if (result.ok || result.error.message !== UNFOLLOWED_NOTHING) return result.ok;

      await refresh();
      return !find(entityId);
    }

    reloadOnReturn(get, refresh);
    return {
      ensureLoaded: () => refresh({ maxAgeMs: MINUTE_MS, retryAfterMs: 15 * SECOND_MS }),
      refresh: () => refresh(),
      follow,
      unfollow,
    };
  },
});
