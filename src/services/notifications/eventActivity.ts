import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { chunk, sortByDescending, unique } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';
import type { UserEventMembership } from '@/domain/events/social/eventMembership';
import {
  buildEventActivityNotificationItems,
  type PulseEventActivity,
} from '@/domain/notifications/eventActivityItems';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { listActorNames } from '@/domain/pulse/activity/activityRow';
import { isCancelledRsvpPulseAction } from '@/domain/pulse/activity/activityTypes';

const MAX_EVENTS = 40;
const MAX_ITEMS = 30;
const EVENTS_PER_READ = 100;

const TITLE_KEYS: Record<string, string | undefined> = {
  rsvp: 'notifications.activity.joined',
  check_in: 'notifications.activity.checkedIn.byActor',
};
const ACTIVITY_TYPES = [...Object.keys(TITLE_KEYS), 'venue_update', 'creator_update'];

async function pickEvents(client: BackendClient, eventIds: string[]): Promise<string[]> {
  if (eventIds.length <= MAX_EVENTS) return eventIds;
  const now = nowIso();
  const pages = await Promise.all(
    chunk(eventIds, EVENTS_PER_READ).map((ids) =>
      client
        .from('watch_events')
        .select('id, starts_at')
        .in('id', ids)
        .gte('starts_at', now)
        .order('starts_at')
        .limit(MAX_EVENTS),
    ),
  );
  const upcoming = pages.flatMap(({ data }) => data ?? []);
  const nearest = sortByDescending(upcoming, ({ starts_at }) => -Date.parse(starts_at ?? '')).map(
    ({ id }) => id,
  );
  return unique([...nearest, ...eventIds]).slice(0, MAX_EVENTS);
}

/** Leaves out RSVPs to events that the member hosts, because the backend already notifies hosts of them. */
export async function fetchEventPulseActivity(
  { allInteractedEventIds, hostedEventIds }: UserEventMembership,
  limit = MAX_ITEMS,
): Promise<NotificationItem[]> {
  const client = getSupabaseSafe();
  const userId = resolveAuthSessionUserIdFromStore();
  const eventIds = [...allInteractedEventIds].filter(isUuid);
  if (!client || !userId || eventIds.length === 0) return [];

  // Limit the activity of each event, because a busy event may have thousands of rows.
  const { data } = await client
    .from('watch_events')
    .select(
      'activity:pulse_activity(id, event_id, activity_type, summary, actor_user_id, created_at, metadata)',
    )
    .in('id', await pickEvents(client, eventIds))
    .in('activity.activity_type', ACTIVITY_TYPES)
    .eq('activity.status', 'active')
    .neq('activity.actor_user_id', userId)
    .order('created_at', { referencedTable: 'activity', ascending: false })
    .limit(limit, { referencedTable: 'activity' });
  const latest = sortByDescending(
    (data ?? []).flatMap(({ activity }) => activity),
    ({ created_at }) => Date.parse(created_at),
  ).slice(0, limit);

  const activities = latest.flatMap((row): PulseEventActivity[] => {
    const metadata = readRecord(row.metadata);
    const eventTitle = trimToNull(metadata.event_title);
    const summary = trimToNull(row.summary);
    const isAnswer = row.activity_type === 'rsvp';
    if (!row.event_id || !eventTitle || !summary) return [];
    if (isAnswer && (hostedEventIds.has(row.event_id) || isCancelledRsvpPulseAction(metadata))) return [];

    const actorName = firstNonBlank(...listActorNames(metadata)) ?? undefined;
    const isUndecided = isAnswer && metadata.status === 'maybe';
    return [
      {
        id: row.id,
        eventId: row.event_id,
        eventTitle,
        activityType: row.activity_type,
        summary,
        createdAt: row.created_at,
        actorName,
        actorUserId: row.actor_user_id,
        metadata,
        ...(actorName && {
          i18nTitleKey: isUndecided ? 'notifications.activity.interested' : TITLE_KEYS[row.activity_type],
          i18nParams: { actor: actorName },
        }),
      },
    ];
  });
  return buildEventActivityNotificationItems(activities);
}
