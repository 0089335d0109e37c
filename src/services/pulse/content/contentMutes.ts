import { createInFlight } from '@/core/async/inFlight';
import { getSupabaseSafe } from '@/core/backend/client';
import { readWholeList } from '@/core/backend/wholeList';
import { type MutePreferences, resolveContentMutePreferences } from '@/domain/pulse/pools/mutes';

const reads = createInFlight<MutePreferences | null>();

export function fetchContentMutes(viewerId: string): Promise<MutePreferences | null> {
  return reads.run(viewerId, async () => {
    const client = getSupabaseSafe();
    if (!client) return null;
    const { data } = await readWholeList((from, to) =>
      client
        .from('user_mutes')
        .select('muted_id, mute_scenes, mute_highlights')
        .eq('muter_id', viewerId)
        .order('muted_id')
        .range(from, to),
    );
    return resolveContentMutePreferences(data);
  });
}
