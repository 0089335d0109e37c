/*
 * Loads the newest clips and posts of one place that are public, active and not hidden by their
 * owner. Both functions take the same path: query, map each row to a domain object, then pass the
 * list to `attachCreators`. `throwOnError` makes a failed query leave the callback as an
 * exception, so it can't pass for a place without content.
 */
import { mapBackendClipToPulseLiveClip, type PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulsePostRowToPulsePost, type PulsePost } from '@/domain/pulse/pulsePost';
import { buildStorySurfaceOrFilter } from '@/domain/stories/storySurface';
import { attachCreators } from '@/services/pulse/cards/memberCards';

import { readOrReject } from './readOrEmpty';

const ON_SHOW = { visibility: 'public', status: 'active', hidden_by_owner: false };
const NEWEST_FIRST = { ascending: false };

export function fetchPlacePulsePhotos(placeId: string, limit = 12): Promise<PulseLiveClip[]> {
  return readOrReject([], async (client) => {
    const { data } = await client
      .from('pulse_clips')
      .select('*')
      .match({ ...ON_SHOW, place_id: placeId })
      .or(`content_kind.eq.clip,${buildStorySurfaceOrFilter()}`)
      .order('created_at', NEWEST_FIRST)
      .limit(limit)
      .throwOnError();
    // The limit counts rows, not clips. If 12 rows arrive and the mapper gives null for two of
    // them, only 10 clips are passed on.
    return attachCreators(
      client,
      data.flatMap((row) => mapBackendClipToPulseLiveClip(row) ?? []),
    );
  });
}

export function fetchPlacePulseUpdates(placeId: string, limit = 10): Promise<PulsePost[]> {
  return readOrReject([], async (client) => {
    const { data } = await client
      .from('pulse_posts')
      .select('*')
      .match({ ...ON_SHOW, place_id: placeId })
      .order('created_at', NEWEST_FIRST)
      .limit(limit)
      .throwOnError();
    return attachCreators(
      client,
      data.flatMap((row) => mapPulsePostRowToPulsePost(row) ?? []),
    );
  });
}
