/*
 * Works out how busy a venue is, sorts its events into timing groups, and reads the backend's
 * answer about friends and activity. The state comes from live signals first and from the next
 * event's start otherwise. Grouping goes by calendar days in the venue's time zone, while the
 * state goes by elapsed time, so the two can differ: at 20:00, an event at 1:00 makes the venue
 * active tonight but is grouped under tomorrow. Parsing is tolerant and drops single friends
 * instead of rejecting the whole answer.
 */
import { trimToNull } from '@/core/text/trim';
import { calendarDaysFrom, getCalendarDayKey, getWeekday } from '@/core/time/calendarDays';
import { currentDate, currentTime } from '@/core/time/clock';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { readArray, readOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import { getEventTimeStatus } from '@/domain/events/time/eventTimeStatus';

export type VenuePulseState = 'live_now' | 'active_now' | 'starting_soon' | 'active_tonight' | 'quiet';

const ACTIVITY_BUCKETS = ['none', 'few', 'active', 'busy'] as const;
export type VenueActivityBucket = (typeof ACTIVITY_BUCKETS)[number];

/**
 * This is also the order in which the groups are returned.
 */
const UPCOMING_TIMING_GROUPS = ['tonight', 'tomorrow', 'this_weekend', 'later'] as const;
export type UpcomingTimingGroup = (typeof UPCOMING_TIMING_GROUPS)[number];

export type VenueFriend = {
  userId: string;
  /** Null if the member hasn't chosen a name. */
  displayName: string | null;
  username: string | null;
  avatarUrl: string | null;
};
export type VenueFriendHere = VenueFriend & { checkinExpiresAt: string; eventId: string | null };
export type VenueFriendGoing = VenueFriend & {
  eventId: string;
  eventName: string | null;
  eventStartTime: string;
  rsvpStatus: string;
};

/** A venue's activity, limited to what the viewer may see. */
export type VenueSocialPulse = {
  activityBucket: VenueActivityBucket;
  lastActivityAt: string | null;
  friendsHereNow: VenueFriendHere[];
  friendsGoing: VenueFriendGoing[];
  friendsFollowingVenue: VenueFriend[];
};

const STARTING_SOON_MS = 90 * MINUTE_MS;
const TONIGHT_MS = 12 * HOUR_MS;

export function findNextEvent<Event extends { startTime: string }>(
  events: readonly Event[],
  nowMs = currentTime(),
): { event: Event; startMs: number } | undefined {
  // A start exactly at `nowMs` still counts as ahead. Unreadable starts are skipped, and of two
  // events with the same start, the one listed first wins.
  const ahead = events.flatMap((event) => {
    const startMs = parseInstant(event.startTime);
    return startMs !== null && startMs >= nowMs ? { event, startMs } : [];
  });
  return ahead.sort((a, b) => a.startMs - b.startMs)[0];
}

export function listEventsOnNow<Event extends { startTime: string; endTime: string | null }>(
  events: readonly Event[],
  now = currentDate(),
): Event[] {
  return events.filter((event) => getEventTimeStatus(event, now) === 'live');
}

export function deriveVenuePulseState(
  venue: {
    isLiveNow: boolean;
    hasActiveCheckins: boolean;
    upcomingEvents: readonly { startTime: string }[];
  },
  nowMs = currentTime(),
): VenuePulseState {
  if (venue.isLiveNow) return 'live_now';
  if (venue.hasActiveCheckins) return 'active_now';
  // Without a next event the lead is Infinity, which fails both limits and ends as quiet. It can't
  // be negative, because `findNextEvent` skips events that have started.
  const leadMs = (findNextEvent(venue.upcomingEvents, nowMs)?.startMs ?? Infinity) - nowMs;
  if (leadMs <= STARTING_SOON_MS) return 'starting_soon';
  return leadMs <= TONIGHT_MS ? 'active_tonight' : 'quiet';
}

function resolveTimingGroup(startTime: string, nowMs: number, timeZone: string | null): UpcomingTimingGroup {
  const start = parseInstant(startTime);
  // An event with an unreadable start stays visible in the last group instead of disappearing.
  if (start === null) return 'later';
  const days = calendarDaysFrom(nowMs, start, timeZone);
  // An event that is on now may have started yesterday.
  if (days <= 0) return 'tonight';
  if (days === 1) return 'tomorrow';
  // 0 is Sunday and 6 is Saturday. From Friday 12 June, Sunday the 14th is two days ahead and
  // belongs to this weekend, but Saturday the 20th is eight days ahead and is later. A Saturday
  // that is tomorrow has already been returned above.
  const isWeekend = [0, 6].includes(getWeekday(getCalendarDayKey(start, timeZone)));
  return isWeekend && days <= 7 ? 'this_weekend' : 'later';
}

export function groupUpcomingEventsByTiming<Event extends { startTime: string }>(
  events: readonly Event[],
  timeZone: string | null,
  nowMs = currentTime(),
): { group: UpcomingTimingGroup; events: Event[] }[] {
  // Each event lands in exactly one group and keeps its place relative to the others. Groups
  // without events are left out.
  return UPCOMING_TIMING_GROUPS.map((group) => ({
    group,
    events: events.filter(({ startTime }) => resolveTimingGroup(startTime, nowMs, timeZone) === group),
  })).filter((group) => group.events.length > 0);
}

/**
 * `readDetails` decides whether a row is usable: null drops the friend, and an empty object keeps
 * them without further fields. A row without a user id is dropped in either case.
 */
function readFriends<Details extends Record<string, string | null>>(
  list: unknown,
  readDetails: (row: UnknownRecord) => Details | null,
): (VenueFriend & Details)[] {
  return readArray(list).flatMap((item) => {
    const row = readRecord(item);
    const userId = trimToNull(row.userId);
    const details = readDetails(row);
    if (!userId || !details) return [];
    return {
      userId,
      displayName: trimToNull(row.displayName),
      username: trimToNull(row.username),
      avatarUrl: trimToNull(row.avatarUrl),
      ...details,
    };
  });
}

/**
 * An unknown activity bucket becomes `none`. Times are kept as text and aren't checked to be valid
 * dates.
 */
export function parseVenueSocialPulse(answer: unknown): VenueSocialPulse {
  const pulse = readRecord(answer);
  const active = readRecord(pulse.active);
  return {
    activityBucket: readOneOf(active.publicActivityBucket, ACTIVITY_BUCKETS) ?? 'none',
    lastActivityAt: trimToNull(active.lastActivityAt),
    friendsHereNow: readFriends(pulse.friendsHereNow, (row) => {
      const checkinExpiresAt = trimToNull(row.checkinExpiresAt);
      return checkinExpiresAt ? { checkinExpiresAt, eventId: trimToNull(row.eventId) } : null;
    }),
    friendsGoing: readFriends(pulse.friendsGoing, (row) => {
      const [eventId, eventStartTime] = [trimToNull(row.eventId), trimToNull(row.eventStartTime)];
      const rsvpStatus = trimToNull(row.rsvpStatus);
      // A plan needs its event, start and RSVP status, whereas a missing event name is allowed and
      // becomes null.
      if (!eventId || !eventStartTime || !rsvpStatus) return null;
      return { eventId, eventName: trimToNull(row.eventName), eventStartTime, rsvpStatus };
    }),
    friendsFollowingVenue: readFriends(pulse.friendsFollowingVenue, () => ({})),
  };
}
