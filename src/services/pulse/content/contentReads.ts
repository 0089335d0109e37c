import { getSupabaseSafe } from '@/core/backend/client';
import { quoteFilterList } from '@/core/backend/filters';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';
import { isLiveNowSession } from '@/domain/live/liveSession';
import { mapLiveSessionToPulseLiveClip } from '@/domain/live/liveSessionTile';
import { mapBackendClipToPulseLiveClip, type PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulsePostRowToPulsePost, type PulsePost } from '@/domain/pulse/pulsePost';
import {
  failedRead,
  failedTableRead,
  foundItems,
  type PulseReadResult,
  type PulseSourceStatus,
} from '@/domain/pulse/readResult';
import { buildStorySurfaceOrFilter, filterStorySurfaceVisible } from '@/domain/stories/storySurface';
import { type ActiveLiveSessionsQuery, fetchActiveLiveSessions } from '@/services/live/liveSessionReads';
import { readNewestOfMany } from '@/services/social/newestOfMany';

import { attachCreators } from '../cards/memberCards';

export type PulsePostLookup = {
  post: PulsePost | null;
  sourceStatus: PulseSourceStatus;
  debugReason?: string;
};

const NOT_CONFIGURED = 'supabase_not_configured';
const NEWEST_FIRST = { ascending: false };
// Row-level security lets authors and moderators read non-public content too. A feed must leave that out.
const PUBLIC_CONTENT = { visibility: 'public', hidden_by_owner: false };
export const FOLLOWERS_AUDIENCES = ['public', 'followers', 'followers_only'];

export async function fetchPulseLiveClips({
  limit = 20,
  publicShareOnly = false,
  cityKey,
}: { limit?: number; publicShareOnly?: boolean; cityKey?: string | null } = {}): Promise<
  PulseReadResult<PulseLiveClip>
> {
  const client = getSupabaseSafe();
  if (!client) return failedRead(NOT_CONFIGURED);

  const viewerId = publicShareOnly ? null : resolveAuthSessionUserIdFromStore();
  const cityKeys = cityKeysForCuratedListDiscovery(cityKey);
  const everywhere = client
    .from('pulse_clips')
    .select('*')
    .match(PUBLIC_CONTENT)
    .or(buildStorySurfaceOrFilter());
  const recent = cityKeys.length > 0 ? everywhere.in('city_key', cityKeys) : everywhere;
  const readable = viewerId
    ? recent.or(`status.eq.active,and(status.eq.under_review,creator_id.eq.${viewerId})`)
    : recent.eq('status', 'active');
  const { data, error } = await readable.order('created_at', NEWEST_FIRST).limit(limit);
  if (error) return failedTableRead('pulse_clips', error);

  const clips = filterStorySurfaceVisible(data.flatMap((row) => mapBackendClipToPulseLiveClip(row) ?? []));
  return foundItems(await attachCreators(client, clips), 'pulse_clips');
}

export async function fetchPulseLiveSessions({
  cityKey,
  ...scope
}: Pick<ActiveLiveSessionsQuery, 'cityKey' | 'eventId' | 'placeId' | 'limit'> = {}): Promise<
  PulseReadResult<PulseLiveClip>
> {
  const client = getSupabaseSafe();
  if (!client) return failedRead(NOT_CONFIGURED);

  const active = await fetchActiveLiveSessions({
    ...scope,
    cityKeys: cityKeysForCuratedListDiscovery(cityKey),
  });
  if (!active.ok) return failedRead(active.error.message);

  const tiles = active.data.sessions
    .filter((session) => isLiveNowSession(session))
    .map((session) => mapLiveSessionToPulseLiveClip(session));
  return foundItems(await attachCreators(client, tiles), 'pulse_live_sessions');
}

export async function fetchPulsePosts({
  limit = 20,
  cityKey,
  creatorIds,
}: { limit?: number; cityKey?: string | null; creatorIds?: readonly string[] } = {}): Promise<
  PulseReadResult<PulsePost>
> {
  const client = getSupabaseSafe();
  if (!client) return failedRead(NOT_CONFIGURED);

  const city = trimToNull(cityKey);
  const selectNewest = () =>
    client
      .from('pulse_posts')
      .select('*')
      .match({ hidden_by_owner: false, status: 'active', ...(city && { city_key: city }) })
      .order('created_at', NEWEST_FIRST)
      .limit(limit);
  const { data, error } = await (creatorIds
    ? selectNewest().in('creator_id', creatorIds).in('visibility', FOLLOWERS_AUDIENCES)
    : readNewestOfMany(
        limit,
        (busyAuthors) =>
          selectNewest().eq('visibility', 'public').not('creator_id', 'in', quoteFilterList(busyAuthors)),
        ({ creator_id }) => creator_id,
      ));
  if (error) return failedTableRead('pulse_posts', error);

  const posts = data.flatMap((row) => mapPulsePostRowToPulsePost(row) ?? []);
  return foundItems(await attachCreators(client, posts), 'pulse_posts');
}

export async function fetchPulsePostById(postId: string): Promise<PulsePostLookup> {
  const none = (debugReason: string): PulsePostLookup => ({ post: null, sourceStatus: 'empty', debugReason });
  const id = postId.trim();
  const client = getSupabaseSafe();
  if (!id) return none('missing_post_id');
  if (!client || !isUuid(id)) return none('post_not_found');

  const { data, error } = await client.from('pulse_posts').select('*').eq('id', id).maybeSingle();
  if (error)
    return {
      post: null,
      sourceStatus: 'fallback',
      debugReason: failedTableRead('pulse_posts', error).debugReason,
    };

  const found = data && mapPulsePostRowToPulsePost(data);
  if (!found) return none('post_not_found');
  if (['hidden', 'removed'].includes(data.status)) return none('post_withdrawn');

  const [post = found] = await attachCreators(client, [found]);
  return { post, sourceStatus: 'backend' };
}
