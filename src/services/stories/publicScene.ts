import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { currentSessionOwnerId } from '@/core/session/account';
import { isUuid } from '@/core/text/uuid';
import { mapPublicScene, type PublicScene } from '@/domain/stories/publicScene';

export async function readScene(
  clipId: string,
  { requirePublic = false, requireHighlight = false } = {},
): Promise<BackendResult<PublicScene | null>> {
  if (!isUuid(clipId)) return createBackendSuccess(null);
  const read = beginRead({ feature: 'stories', action: 'readScene' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('pulse_clips')
    .select('*')
    .match({
      id: clipId,
      hidden_by_owner: false,
      ...(requirePublic && { visibility: 'public', status: 'active', moderation_status: 'active' }),
    })
    // The database shows a clip under review only to its author and to moderators.
    .in('status', ['active', 'under_review'])
    .neq('moderation_status', 'rejected')
    .maybeSingle();
  if (error) return fail.fromDatabase(error);
  const viewerId = requirePublic ? null : currentSessionOwnerId();
  return createBackendSuccess(data && mapPublicScene(data, { viewerId, requireHighlight }));
}

/** Removed clips are excluded here, because their author can still read them. */
export async function fetchIsSceneThere(clipId: string): Promise<BackendResult<boolean>> {
  const read = beginRead({ feature: 'stories', action: 'fetchIsSceneThere' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('pulse_clips')
    .select('id')
    .eq('id', clipId)
    .neq('status', 'removed')
    .maybeSingle();
  return error ? fail.fromDatabase(error) : createBackendSuccess(data !== null);
}

export async function getPublicSceneForShare(
  clipId: string,
  options?: { requireHighlight?: boolean },
): Promise<PublicScene | null> {
  const read = await readScene(clipId, { requirePublic: true, ...options });
  return read.ok ? read.data : null;
}
