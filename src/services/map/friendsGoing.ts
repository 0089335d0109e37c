import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import {
  aggregateFriendsGoingByVenue,
  type FriendsGoingCounts,
  type VenueEvent,
} from '@/domain/map/data/socialSignals';

const MAX_PEOPLE = 80;
const MAX_EVENTS = 120;

/** Row-level security leaves out RSVPs that the viewer may not see. */
export async function fetchFriendsGoingCountsByVenue(request: {
  followedUserIds: readonly string[];
  events: readonly VenueEvent[];
}): Promise<FriendsGoingCounts> {
  const userIds = request.followedUserIds.filter(isUuid);
  const events = request.events.filter(({ id, venueId }) => isUuid(id) && venueId);
  if (userIds.length === 0 || events.length === 0) return new Map();

  const client = getSupabaseSafe();
  if (!client) throw new Error('map_friends_going_unavailable');

  const { data, error } = await client
    .from('event_rsvps')
    .select('user_id, event_id, status')
    .in('user_id', userIds.slice(0, MAX_PEOPLE))
    .in('event_id', unique(events.map(({ id }) => id)).slice(0, MAX_EVENTS))
    .eq('status', 'going');
  if (error) throw error;

  return aggregateFriendsGoingByVenue(
    data.map((row) => ({ userId: row.user_id, eventId: row.event_id })),
    events,
  );
}
