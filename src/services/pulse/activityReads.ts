import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique, uniqueBy } from '@/core/values/lists';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';
import {
  FOLLOWING_PULSE_ACTIVITY_TYPES,
  type PulseRsvpActivityItem,
} from '@/domain/pulse/activity/activityTypes';
import {
  byNewestActivity,
  groundFollowingPulseActivities,
  groundRsvpActivitiesFromPulseRows,
} from '@/domain/pulse/activity/grounding';
import { failedRead, failedTableRead, foundItems, type PulseReadResult } from '@/domain/pulse/readResult';

import { buildRsvpActivityJoinContext } from './activityJoinContext';

const TABLE = 'pulse_activity';
const FOLLOWED_MIN_LIMIT = 40;
/** More ids than this would overflow the address of one request. */
const ACTORS_PER_REQUEST = 100;

function selectActivity(client: BackendClient, limit: number) {
  return client
    .from(TABLE)
    .select('*')
    .match({ status: 'active', visibility: 'public' })
    .in('activity_type', ['rsvp', 'check_in', ...FOLLOWING_PULSE_ACTIVITY_TYPES])
    .order('created_at', { ascending: false })
    .limit(limit);
}

/** What people did lately in the city, after what the followed members did anywhere. */
export async function fetchPulseRsvpActivity({
  limit = 20,
  cityKey,
  followedActorIds = [],
}: { limit?: number; cityKey?: string | null; followedActorIds?: readonly string[] } = {}): Promise<
  PulseReadResult<PulseRsvpActivityItem>
> {
  const client = getSupabaseSafe();
  if (!client) return failedRead('supabase_not_configured');

  const followedIds = unique<string>(followedActorIds.filter(isUuid));
  const lineLimit = followedIds.length > 0 ? Math.max(limit, FOLLOWED_MIN_LIMIT) : limit;
  const cityKeys = cityKeysForCuratedListDiscovery(cityKey);
  const anywhere = selectActivity(client, limit);
  const [recent, ...followed] = await Promise.all([
    cityKeys.length > 0 ? anywhere.in('city_key', cityKeys) : anywhere,
    ...chunk(followedIds, ACTORS_PER_REQUEST).map((ids) =>
      selectActivity(client, lineLimit).in('actor_user_id', ids),
    ),
  ]);

  const followedRows = followed
    .flatMap(({ data }) => data ?? [])
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .slice(0, lineLimit);
  const rows = uniqueBy([...followedRows, ...(recent.data ?? [])], ({ id }) => id);
  const context = await buildRsvpActivityJoinContext(rows);
  const isFollowed = (line: PulseRsvpActivityItem) => Number(followedIds.includes(line.actorUserId ?? ''));
  const lines = [
    ...groundRsvpActivitiesFromPulseRows(rows, context).activities,
    ...groundFollowingPulseActivities(rows, context),
  ].sort((a, b) => isFollowed(b) - isFollowed(a) || byNewestActivity(a, b));

  if (lines.length === 0 && recent.error) return failedTableRead(TABLE, recent.error);
  return foundItems(
    lines.slice(0, lineLimit),
    TABLE,
    rows.length > 0 ? 'grounded_rsvp_activity_empty' : undefined,
  );
}
