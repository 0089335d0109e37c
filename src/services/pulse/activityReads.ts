import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { quoteFilterList } from '@/core/backend/filters';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique, uniqueBy } from '@/core/values/lists';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';
import type { RsvpActivityFilter } from '@/domain/pulse/activity/activityFilters';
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
import { readNewestOfMany } from '@/services/social/newestOfMany';

import { buildRsvpActivityJoinContext } from './activityJoinContext';

const TABLE = 'pulse_activity';
const FOLLOWED_MIN_LIMIT = 40;
const ATTENDANCE_LIMIT = 100;
/** More ids would make the request's URL too long. */
const ACTORS_PER_REQUEST = 100;

const ATTENDANCE_TYPES = ['rsvp', 'check_in'];

function selectActivity(
  client: BackendClient,
  limit: number,
  types: readonly string[] = [...ATTENDANCE_TYPES, ...FOLLOWING_PULSE_ACTIVITY_TYPES],
) {
  return client
    .from(TABLE)
    .select('*')
    .match({ status: 'active', visibility: 'public' })
    .in('activity_type', types)
    .order('created_at', { ascending: false })
    .limit(limit);
}

const readOfMany = (limit: number, select: () => ReturnType<typeof selectActivity>) =>
  readNewestOfMany(
    limit,
    (busyMembers) => select().not('actor_user_id', 'in', quoteFilterList(busyMembers)),
    ({ actor_user_id }) => actor_user_id,
  );

/** Activity of followed members, in any city, is first. */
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
  const selectInCity = (types?: readonly string[]) =>
    readOfMany(limit, () => {
      const anywhere = selectActivity(client, limit, types);
      return cityKeys.length > 0 ? anywhere.in('city_key', cityKeys) : anywhere;
    });
  // Load RSVPs and check-ins separately, so that comments and reposts don't push them out of the list.
  const [recent, attendance, ...followed] = await Promise.all([
    selectInCity(),
    selectInCity(ATTENDANCE_TYPES),
    ...chunk(followedIds, ACTORS_PER_REQUEST).map((ids) =>
      selectActivity(client, lineLimit).in('actor_user_id', ids),
    ),
  ]);

  const followedRows = followed
    .flatMap(({ data }) => data ?? [])
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .slice(0, lineLimit);
  const rows = uniqueBy(
    [...followedRows, ...(recent.data ?? []), ...(attendance.data ?? [])],
    ({ id }) => id,
  );
  const context = await buildRsvpActivityJoinContext(rows);
  const isFollowed = (line: PulseRsvpActivityItem) => Number(followedIds.includes(line.actorUserId ?? ''));
  const lines = [
    ...groundRsvpActivitiesFromPulseRows(rows, context).activities,
    ...groundFollowingPulseActivities(rows, context),
  ].sort((a, b) => isFollowed(b) - isFollowed(a) || byNewestActivity(a, b));

  if (lines.length === 0 && recent.error) return failedTableRead(TABLE, recent.error);
  return foundItems(lines, TABLE, rows.length > 0 ? 'grounded_rsvp_activity_empty' : undefined);
}

const ANSWERS = { going: 'going', interested: 'maybe' };

export async function fetchCityAttendance(
  cityKey: string,
  filter: RsvpActivityFilter,
): Promise<PulseRsvpActivityItem[]> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('supabase_not_configured');
  const types = { all: ATTENDANCE_TYPES, going: ['rsvp'], interested: ['rsvp'], check_in: ['check_in'] };
  const { data, error } = await readOfMany(ATTENDANCE_LIMIT, () => {
    const inCity = selectActivity(client, ATTENDANCE_LIMIT, types[filter]).in(
      'city_key',
      cityKeysForCuratedListDiscovery(cityKey),
    );
    return filter === 'going' || filter === 'interested'
      ? inCity.eq('metadata->>status', ANSWERS[filter])
      : inCity;
  });
  if (error) throw new Error(error.message, { cause: error });
  return groundRsvpActivitiesFromPulseRows(data, await buildRsvpActivityJoinContext(data)).activities;
}
