import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';

/** A capture that was published as both a scene and a highlight has a clip for each. */
export async function listOtherClipsOfCapture(clipId: string): Promise<BackendResult<string[]>> {
  const read = await beginMemberRead({ feature: 'creator_media', action: 'list_capture_clips' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const own = () => client.from('pulse_clips').select('id, creator_media_asset_id').eq('creator_id', userId);
  const clip = await own().eq('id', clipId).maybeSingle();
  if (clip.error) return fail.fromDatabase(clip.error);
  const assetId = clip.data?.creator_media_asset_id;
  if (!assetId) return createBackendSuccess([]);

  const { data, error } = await own()
    .eq('creator_media_asset_id', assetId)
    .neq('id', clipId)
    .neq('status', 'removed');
  return error ? fail.fromDatabase(error) : createBackendSuccess(data.map(({ id }) => id));
}
