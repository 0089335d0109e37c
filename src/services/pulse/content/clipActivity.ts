import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { buildPulseClipActivityRow, type PulseClipActivity } from '@/domain/pulse/clips/clipPublish';

/** Other members see the activity item only while they can see the clip. */
export async function createPulseActivityFromClip(
  clip: PulseClipActivity,
): Promise<BackendResult<{ activityId: string }>> {
  const write = await beginWrite({ feature: 'pulse', action: 'clip_activity' });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const { data, error } = await client
    .from('pulse_activity')
    .insert(buildPulseClipActivityRow(clip, userId))
    .select('id')
    .single();
  return error
    ? fail.fromDatabase(error, { unreachable: 'pulse_activity_write_failed', sourceStatus: 'fallback' })
    : createBackendSuccess({ activityId: data.id });
}
