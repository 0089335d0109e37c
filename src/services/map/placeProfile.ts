import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { WEEK_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import {
  listActivitySummaries,
  type PlaceActivityRow,
  type PlaceFriend,
  type PlaceSocialSummary,
} from '@/domain/map/sheets/placeActivity';

// These reads are optional details of a sheet, so a failed one counts as empty. Row-level security hides private data.

const MAX_FRIENDS = 5;
const MAX_EVENTS = 40;
const MAX_SUMMARIES = 3;

type SocialQuery = {
  placeId: string;
  eventIds: readonly string[];
  followedUsers: readonly PlaceFriend[];
  pinGoingCount: number;
};

function selectPublicActivity(client: BackendClient, placeId: string) {
  return client
    .from('pulse_activity')
    .select(
      'activity_type, summary, live:pulse_live_sessions(status), clip:pulse_clips(media_type:metadata->>media_type)',
    )
    .match({ place_id: placeId, status: 'active', visibility: 'public' })
    .or('metadata->>action.is.null,metadata->>action.neq.cancelled')
    .order('created_at', { ascending: false });
}

export async function fetchPlacePulseActivity(
  placeId: string,
  nowMs = currentTime(),
): Promise<PlaceActivityRow[]> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(placeId)) return [];

  const { data } = await selectPublicActivity(client, placeId)
    .gte('created_at', toIso(nowMs - WEEK_MS))
    .limit(40);
  return data ?? [];
}

async function readLatestSummaries(client: BackendClient, placeId: string): Promise<string[]> {
  const { data } = await selectPublicActivity(client, placeId).limit(6);
  return unique(listActivitySummaries(data ?? [])).slice(0, MAX_SUMMARIES);
}

/** Members follow a place either directly or through its public entity. */
async function readFollowerIds(
  client: BackendClient,
  placeId: string,
  friendIds: string[],
): Promise<string[]> {
  if (friendIds.length === 0) return [];
  const [direct, link] = await Promise.all([
    client
      .from('user_follows')
      .select('user_id')
      .match({ subject_type: 'venue', subject_key: placeId })
      .in('user_id', friendIds),
    client
      .from('venue_public_entities')
      .select('public_entity_id')
      .eq('watch_place_id', placeId)
      .maybeSingle(),
  ]);
  const ofEntity =
    link.data &&
    (await client
      .from('entity_follows')
      .select('user_id:follower_user_id')
      .match(link.data)
      .in('follower_user_id', friendIds));
  return [...(direct.data ?? []), ...(ofEntity?.data ?? [])].map((row) => row.user_id);
}

async function readGuestIds(
  client: BackendClient,
  eventIds: string[],
  friendIds: string[],
): Promise<string[]> {
  if (eventIds.length === 0 || friendIds.length === 0) return [];
  const { data } = await client
    .from('event_rsvps')
    .select('user_id')
    .in('event_id', eventIds)
    .in('user_id', friendIds)
    .eq('status', 'going');
  return (data ?? []).map((row) => row.user_id);
}

export async function fetchPlaceSocialSummary({
  placeId,
  eventIds,
  followedUsers,
  pinGoingCount,
}: SocialQuery): Promise<PlaceSocialSummary> {
  const client = getSupabaseSafe();
  const friendIds = followedUsers.map(({ userId }) => userId).filter(isUuid);
  const [followerIds, guestIds, recentPublicActivity] =
    client && isUuid(placeId)
      ? await Promise.all([
          readFollowerIds(client, placeId, friendIds),
          readGuestIds(client, eventIds.filter(isUuid).slice(0, MAX_EVENTS), friendIds),
          readLatestSummaries(client, placeId),
        ])
      : [[], [], []];

  const friendsAmong = (ids: string[]) =>
    followedUsers.filter(({ userId }) => ids.includes(userId)).slice(0, MAX_FRIENDS);
  const friendsGoing = friendsAmong(guestIds);
  return {
    friendsGoing,
    friendsFollowingPlace: friendsAmong(followerIds),
    totalGoingCount: Math.max(pinGoingCount, friendsGoing.length),
    recentPublicActivity,
  };
}
