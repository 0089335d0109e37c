import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { SceneStatus, SceneStatusDraft, VisibleSceneStatus } from '@/domain/scene-status/sceneStatus';
import { mapActiveStatus, mapVisibleStatus } from '@/domain/scene-status/sceneStatusRows';

const feature = 'scene_status';
const FALLBACK = { sourceStatus: 'fallback' } as const;
const POST_FAILED = { ...FALLBACK, userMessage: 'outcomes.statusNotPosted' } as const;

export const fetchMySceneStatus = neverThrowing(
  { feature, message: 'scene_status_fetch_failed' },
  async (expectedUserId?: string): Promise<BackendResult<SceneStatus | null>> => {
    const read = await beginMemberRead({ feature, action: 'fetchMine', expectedUserId });
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await client.rpc('get_my_scene_status');
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, FALLBACK);

    const status = mapActiveStatus(data);
    const hasNone = data !== null && typeof data === 'object' && 'active' in data && data.active === false;
    return status || hasNone
      ? createBackendSuccess(status)
      : fail.withCode('SUPABASE_ERROR', 'scene_status_my_incomplete_response', FALLBACK);
  },
);

export const setMySceneStatus = neverThrowing(
  { feature, message: 'scene_status_set_failed', userMessage: POST_FAILED.userMessage },
  async (draft: SceneStatusDraft, expectedUserId?: string): Promise<BackendResult<SceneStatus>> => {
    const write = await beginWrite({ feature, action: 'post', expectedUserId });
    if (!write.ok) return write;

    const { client, account, fail } = write.data;
    const { data, error } = await client.rpc('set_my_scene_status', {
      p_intent: draft.intent,
      p_city_key: draft.cityKey,
      p_city_name: draft.cityName,
      p_genre_tags: draft.genreTags,
      p_audience: draft.audience,
      p_duration_minutes: draft.durationMinutes,
    });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, POST_FAILED);

    const status = mapActiveStatus(data);
    return status
      ? createBackendSuccess(status)
      : fail.withCode('SUPABASE_ERROR', 'scene_status_map_failed', POST_FAILED);
  },
);

export const clearMySceneStatus = neverThrowing(
  { feature, message: 'scene_status_clear_failed' },
  async (expectedUserId?: string): Promise<BackendResult<boolean>> => {
    const write = await beginWrite({ feature, action: 'clear', expectedUserId });
    if (!write.ok) return write;

    const { client, fail } = write.data;
    const { data, error } = await client.rpc('clear_my_scene_status');
    return error ? fail.fromDatabase(error, FALLBACK) : createBackendSuccess(data);
  },
);

export const fetchVisibleSceneStatuses = neverThrowing(
  { feature, message: 'scene_status_visible_fetch_failed' },
  async (cityKey: string): Promise<BackendResult<VisibleSceneStatus[]>> => {
    if (!cityKey.trim()) return createBackendSuccess([], 'disabled');
    const read = await beginMemberRead({ feature, action: 'fetchVisible' });
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await client.rpc('get_visible_scene_statuses', { p_city_key: cityKey });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, FALLBACK);

    const statuses = data.flatMap((row) => mapVisibleStatus(row) ?? []);
    return statuses.length === data.length
      ? createBackendSuccess(statuses)
      : fail.withCode('SUPABASE_ERROR', 'scene_status_visible_rows_invalid', FALLBACK);
  },
);
