import { type BackendResult, mapBackendResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { MINUTE_MS } from '@/core/time/durations';
import {
  isSceneStatusExpired,
  type SceneStatus,
  type SceneStatusDraft,
} from '@/domain/scene-status/sceneStatus';
import {
  clearMySceneStatus,
  fetchMySceneStatus,
  setMySceneStatus,
} from '@/services/scene-status/sceneStatuses';

type MySceneStatus = { status: SceneStatus | null };

type SceneStatusActions = {
  loadMine: () => Promise<void>;
  /** Shows the new status only after it has been posted. */
  postStatus: (draft: SceneStatusDraft) => Promise<BackendResult<SceneStatus>>;
  clearStatus: () => Promise<BackendResult<boolean>>;
  expireMineIfNeeded: () => void;
};

export const useSceneStatusStore = createMemberStore<MySceneStatus, SceneStatusActions>({
  feature: 'scene_status',
  empty: { status: null },
  fetch: async (ownerId) => mapBackendResult(await fetchMySceneStatus(ownerId), (status) => ({ status })),

  actions: ({ refresh, apply, attempt }) => ({
    async loadMine() {
      await refresh({ maxAgeMs: MINUTE_MS });
    },
    postStatus: (draft) =>
      attempt({
        change: () => ({}),
        write: (ownerId) => setMySceneStatus(draft, ownerId),
        confirm: (status) => () => ({ status }),
      }),
    clearStatus: () =>
      attempt({
        change: () => ({ status: null }),
        write: clearMySceneStatus,
        answerFrom: ({ status }) => (status ? undefined : true),
      }),
    expireMineIfNeeded: () =>
      apply(({ status }) => (status && isSceneStatusExpired(status.expiresAt) ? { status: null } : {})),
  }),
});
