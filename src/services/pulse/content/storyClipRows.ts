import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { chunk, sortByDescending, unique } from '@/core/values/lists';
import { mapBackendClipToPulseLiveClip, type PulseClipRow } from '@/domain/pulse/clips/pulseLiveClip';
import { contentKindOf, type MutePreferences, shouldHideMutedContent } from '@/domain/pulse/pools/mutes';
import type { StoryClipRow } from '@/domain/pulse/pools/storyClipRow';
import { buildStorySurfaceOrFilter } from '@/domain/stories/storySurface';

import { attachCreators } from '../cards/memberCards';
import { fetchContentMutes } from './contentMutes';

/** More ids would make the request's URL too long. */
const CREATORS_PER_REQUEST = 100;

async function readClips(
  client: BackendClient,
  creatorIds: string[],
  limit: number,
): Promise<PulseClipRow[]> {
  const { data, error } = await client
    .from('pulse_clips')
    .select('*')
    .in('creator_id', creatorIds)
    .in('status', ['active', 'under_review'])
    .eq('hidden_by_owner', false)
    .or(buildStorySurfaceOrFilter())
    .order('created_at', { ascending: false })
    .limit(limit);
  if (error) throw new Error(error.message, { cause: error });
  return data;
}

function toStoryRow(row: PulseClipRow, mutes: MutePreferences): StoryClipRow | null {
  const clip = mapBackendClipToPulseLiveClip(row);
  if (!clip || shouldHideMutedContent(contentKindOf(clip), mutes.get(row.creator_id))) return null;
  return {
    ...clip,
    caption: trimToUndefined(row.caption),
    mediaUrl: clip.imageUrl,
    placeId: clip.venueId,
    teamId: trimToUndefined(row.team_id),
  };
}

/** Row-level security leaves out clips that the viewer may not see. */
export async function fetchFollowingStoryClipRows({
  limit = 40,
  viewerUserId,
  followedUserIds,
}: {
  limit?: number;
  viewerUserId?: string | null;
  followedUserIds: readonly string[];
}): Promise<StoryClipRow[]> {
  const creatorIds = unique<string>([viewerUserId, ...followedUserIds].filter(isUuid));
  if (creatorIds.length === 0) return [];
  const client = getSupabaseSafe();
  if (!client) throw new Error('supabase_not_configured');

  const [mutes, pages] = await Promise.all([
    viewerUserId ? fetchContentMutes(viewerUserId) : new Map(),
    Promise.all(chunk(creatorIds, CREATORS_PER_REQUEST).map((ids) => readClips(client, ids, limit))),
  ]);
  if (!mutes) throw new Error('mute_preferences_read_failed');

  // Moderators can read other people's clips under review, so leave those out.
  const published = pages.flat().filter((row) => row.status === 'active' || row.creator_id === viewerUserId);
  const rows = sortByDescending(published, (row) => Date.parse(row.created_at)).flatMap(
    (row) => toStoryRow(row, mutes) ?? [],
  );
  return attachCreators(client, rows.slice(0, limit));
}
