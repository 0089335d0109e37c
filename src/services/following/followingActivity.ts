/*
 * Builds the activity list of the Following screen from two sources: posts published by followed
 * people, and rows of pulse_activity. Both reads run at the same time, and their items are merged,
 * sorted by newest and cut to the limit. The activity read starts with the followed subjects and,
 * unless the request is strict, widens to the city when they yield nothing. A failure in one
 * source is reported in queryFailed, so that the items of the other can still be returned.
 */
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import type { Tables } from '@/core/backend/database.generated';
import { trimToUndefined } from '@/core/text/trim';
import { sortByDescending, uniqueBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { isOneOf } from '@/core/values/read';
import { type FollowingActivityItem, sortNewestFirst } from '@/domain/following/activity/activityItem';
import {
  mapFollowedPublishedPostRows,
  mapFollowingFeedPulseRows,
  mapGroundedRsvpActivityToFollowingActivity,
} from '@/domain/following/activity/activityMappers';
import {
  type ActivityAudience,
  AUTHORED_ACTIVITY_TYPES,
  buildFollowedPostCreatorBatches,
  buildFollowingActivityScopeFilters,
  filterFollowingPulseActivityRows,
  FOLLOWING_FEED_PULSE_ACTIVITY_TYPES,
  isActivityInCity,
} from '@/domain/following/activity/activityScope';
import { readActivityCity } from '@/domain/pulse/activity/activityRow';
import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import { groundRsvpActivitiesFromPulseRows } from '@/domain/pulse/activity/grounding';
import { matchesPulseNearbyCity } from '@/domain/pulse/nearbyCity';
import { buildRsvpActivityJoinContext } from '@/services/pulse/activityJoinContext';
import { fetchMemberCards } from '@/services/pulse/cards/memberCards';
import { FOLLOWERS_AUDIENCES } from '@/services/pulse/content/contentReads';

type Row = Tables<'pulse_activity'>;

export interface FollowingActivityRequest extends ActivityAudience {
  cityName?: string;
  cityKey?: string;
  travelCity?: string;
  limit?: number;
  /**
   * If true, returns the activity of followed people and venues in all cities. By default, returns their activity in
   * the given city or, if there is none, other people's activity there.
   */
  strictFollowOnly?: boolean;
}

/**
 * The two fields are independent: queryFailed can be true while items holds what the other source
 * returned.
 */
export type FollowingActivityResult = { items: FollowingActivityItem[]; queryFailed: boolean };

const DEFAULT_LIMIT = 20;
const MAX_POSTS = 40;
/** Many rows aren't shown, so read more rows than needed. */
const ROWS_PER_LINE = 4;

async function fetchFollowingPublishedPosts(
  client: BackendClient,
  audience: ActivityAudience,
  limit: number,
): Promise<FollowingActivityResult> {
  // Posts have their own ceiling. A limit of 60 becomes 40, and each batch of creators then reads
  // up to 80 rows, which leaves spare rows for those the mapper drops.
  const postLimit = clamp(limit, 1, MAX_POSTS);
  const pages = await Promise.all(
    buildFollowedPostCreatorBatches(audience).map((creatorIds) =>
      client
        .from('pulse_posts')
        .select('*')
        .in('creator_id', creatorIds)
        .match({ status: 'active', hidden_by_owner: false, is_reported: false })
        .in('visibility', FOLLOWERS_AUDIENCES)
        .in('moderation_status', ['active', 'approved'])
        .order('created_at', { ascending: false })
        .limit(2 * postLimit),
    ),
  );
  // One failed batch fails the whole read, because a partial list would look as if some of the
  // followed people had posted nothing.
  if (pages.some(({ error }) => error)) return { items: [], queryFailed: true };

  const rows = pages.flatMap(({ data }) => data ?? []);
  const cards = await fetchMemberCards(
    client,
    rows.map((row) => row.creator_id),
  );
  return { items: mapFollowedPublishedPostRows(rows, cards).slice(0, postLimit), queryFailed: false };
}

/**
 * The optional scope is a PostgREST "or" filter. It is combined with the other conditions by AND,
 * so a scope can't let in rows that are inactive or not public.
 */
async function readRows(client: BackendClient, limit: number, scope?: string): Promise<Row[]> {
  const query = client
    .from('pulse_activity')
    .select('*')
    .match({ status: 'active', visibility: 'public' })
    .in('activity_type', FOLLOWING_FEED_PULSE_ACTIVITY_TYPES)
    .order('created_at', { ascending: false })
    .limit(ROWS_PER_LINE * limit);
  const { data, error } = await (scope ? query.or(scope) : query);
  // The rejection reaches fetchFollowingPulseActivity, which turns it into queryFailed.
  if (error) throw new Error('following_activity_query_failed', { cause: error });
  return data;
}

async function readScopedRows(client: BackendClient, limit: number, scopes: string[]): Promise<Row[]> {
  // Without scopes, this reads everyone's public activity. A strict request with no scopes doesn't
  // get here, because fetchFollowingPulseActivity returns first.
  if (scopes.length === 0) return readRows(client, limit);
  const pages = await Promise.all(scopes.map((scope) => readRows(client, limit, scope)));
  const newest = sortByDescending(pages.flat(), (row) => Date.parse(row.created_at));
  // A row can match several scopes, so duplicates are removed before the cut. With a limit of 20
  // and three scopes, up to 240 rows are read and at most 80 are kept.
  return uniqueBy(newest, (row) => row.id).slice(0, ROWS_PER_LINE * limit);
}

function toRsvpItems(lines: readonly PulseRsvpActivityItem[], rows: readonly Row[]) {
  // The place is looked up in the source rows by the line's ID. Lines that the mapper can't turn
  // into an item are left out.
  const placeIds = new Map(rows.map((row) => [row.id, row.place_id ?? undefined]));
  return lines.flatMap(
    (line) => mapGroundedRsvpActivityToFollowingActivity(line, placeIds.get(line.id)) ?? [],
  );
}

async function mapLocalRows(rows: Row[], { cityName, cityKey, travelCity }: FollowingActivityRequest) {
  const context = await buildRsvpActivityJoinContext(rows);
  // While travelling, the travel city replaces the home city's name in the comparison.
  const anchor = { cityName: travelCity ?? cityName, backendCityKey: cityKey };
  const isLocal = (row: Row) =>
    matchesPulseNearbyCity({ city: readActivityCity(row), cityKey: row.city_key }, anchor);
  // Without a travel city or a city key there is nothing to compare with, so the rows pass
  // unfiltered.
  const { activities } = groundRsvpActivitiesFromPulseRows(
    travelCity || cityKey ? rows.filter(isLocal) : rows,
    context,
  );
  const authored = rows.filter((row) => isOneOf(row.activity_type, AUTHORED_ACTIVITY_TYPES));
  return [...toRsvpItems(activities, rows), ...mapFollowingFeedPulseRows(authored, context)];
}

async function readActivity(
  client: BackendClient,
  request: FollowingActivityRequest,
  limit: number,
  posts: Promise<FollowingActivityResult>,
): Promise<FollowingActivityItem[]> {
  const scopes = buildFollowingActivityScopeFilters(request);
  // A strict request covers all cities, so the city name is cleared here. It also overrides the
  // name in the request when keepFollowed spreads it.
  const cityName = request.strictFollowOnly ? undefined : trimToUndefined(request.cityName);
  const keepFollowed = (rows: Row[]) => filterFollowingPulseActivityRows(rows, { ...request, cityName });

  let rows = await readScopedRows(client, limit, scopes);
  if (request.strictFollowOnly) {
    const followed = keepFollowed(rows);
    return mapFollowingFeedPulseRows(followed, await buildRsvpActivityJoinContext(followed));
  }

  // The scoped rows held nothing to show, so read the newest public rows instead. This is skipped
  // if there were no scopes, because the first read was already unscoped.
  if (cityName && scopes.length > 0 && keepFollowed(rows).length === 0) rows = await readRows(client, limit);
  const items = await mapLocalRows(keepFollowed(rows), request);
  // The last fallback, to anyone's RSVPs in the city, is used only if the followed people have no
  // posts either. That is why this function needs the posts promise.
  if (!cityName || items.length > 0 || (await posts).items.length > 0) return items;

  const cityRows = rows.filter((row) => isActivityInCity(row, cityName));
  const context = await buildRsvpActivityJoinContext(cityRows);
  return toRsvpItems(groundRsvpActivitiesFromPulseRows(cityRows, context).activities, cityRows);
}

export async function fetchFollowingPulseActivity(
  request: FollowingActivityRequest,
): Promise<FollowingActivityResult> {
  const client = getSupabaseSafe();
  const hasNobodyToRead =
    request.strictFollowOnly && buildFollowingActivityScopeFilters(request).length === 0;
  // Neither case counts as a failed query: the list is simply empty and no request is sent.
  if (!client || hasNobodyToRead) return { items: [], queryFailed: false };

  const { limit = DEFAULT_LIMIT } = request;
  // Not awaited yet, so that both reads overlap. The same promise is passed on, and the posts are
  // queried once.
  const postsRead = fetchFollowingPublishedPosts(client, request, limit);
  // Null marks a failed read, as distinct from an empty list, and keeps the posts usable.
  const activity = await readActivity(client, request, limit, postsRead).catch(() => null);
  const posts = await postsRead;
  return {
    items: sortNewestFirst([...posts.items, ...(activity ?? [])]).slice(0, limit),
    queryFailed: posts.queryFailed || activity === null,
  };
}
