import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { mapPublicScene, type PublicScene } from '@/domain/stories/publicScene';

/** A clip that anybody may see, as a story and as something to share. Null for every failure. */
export async function getPublicSceneForShare(
  clipId: string,
  { requireHighlight = false } = {},
): Promise<PublicScene | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(clipId)) return null;

  const { data } = await client
    .from('pulse_clips')
    .select('*')
    .match({
      id: clipId,
      visibility: 'public',
      status: 'active',
      moderation_status: 'active',
      hidden_by_owner: false,
    })
    .maybeSingle();
  return data && mapPublicScene(data, requireHighlight);
}
