import { getSupabaseSafe } from '@/core/backend/client';
import { type MutePreferences, resolveContentMutePreferences } from '@/domain/pulse/pools/mutes';

/** Null when they could not be read. */
export async function fetchContentMutes(viewerId: string): Promise<MutePreferences | null> {
  const answer = await getSupabaseSafe()
    ?.from('user_mutes')
    .select('muted_id, mute_scenes, mute_highlights')
    .eq('muter_id', viewerId);
  return resolveContentMutePreferences(answer?.data ?? null);
}
