import { parseInstant } from '@/core/time/instants';
import { readString, type UnknownRecord } from '@/core/values/read';

import {
  contextLineOf,
  enrichEventActivityNotifications,
  EVENT_ACTIVITY_FEED_SOURCE,
  resolveEventActivityKind,
} from './eventActivity';
import { eventActivityKindRow } from './eventActivityKinds';
import type { NotificationItem, NotificationType } from './notificationItem';

export type PulseEventActivity = {
  id: string;
  eventId: string;
  eventTitle: string;
  activityType: string;
  /** The title of the notification. */
  summary: string;
  createdAt: string;
  actorName?: string;
  actorUserId?: string;
  metadata: UnknownRecord;
  i18nTitleKey?: string;
  i18nParams?: UnknownRecord;
};

function typeOfActivity(activityType: string, pipeline: string | null): NotificationType {
  if (pipeline === 'event_rsvp_milestone' || activityType === 'rsvp') return 'rsvp_activity';
  if (pipeline === 'event_weather_alert') return 'reminder';
  return pipeline === 'event_match_day_update' ? 'team_match_soon' : 'event_update';
}

export function mapPulseEventActivityToNotification(activity: PulseEventActivity): NotificationItem {
  const { id, eventId, eventTitle, activityType, actorUserId, i18nTitleKey } = activity;
  const pipeline = readString(activity.metadata.pipeline_type);
  const type = typeOfActivity(activityType, pipeline);
  const item: NotificationItem = {
    id: `event_feed:activity:${id}`,
    type,
    priority: type === 'reminder' || type === 'team_match_soon' ? 'high' : 'medium',
    status: 'unread',
    readState: 'unread',
    title: activity.summary,
    body: eventTitle,
    createdAt: activity.createdAt,
    source: activityType === 'venue_update' ? 'venue' : 'user',
    actorName: activity.actorName,
    actorUserId,
    entity: { type: 'event', id: eventId, name: eventTitle },
    metadata: {
      feed_source: EVENT_ACTIVITY_FEED_SOURCE,
      is_personal: false,
      notification_key: `event_activity:${id}`,
      event_id: eventId,
      actor_user_id: actorUserId,
      ...(pipeline && { pipeline_type: pipeline }),
    },
  };

  const kind = resolveEventActivityKind(item);
  const texts = i18nTitleKey && {
    i18n_title_key: i18nTitleKey,
    i18n_params: { ...activity.i18nParams, target: eventTitle },
    i18n_context_key: eventActivityKindRow(kind).contextKey,
  };
  return {
    ...item,
    contextLine: contextLineOf(kind, eventTitle),
    metadata: { ...item.metadata, ...(texts || null) },
  };
}

export function rankEventActivityNotifications(items: readonly NotificationItem[]): NotificationItem[] {
  const weightOf = (item: NotificationItem) => eventActivityKindRow(resolveEventActivityKind(item)).weight;
  return items
    .map((item) => ({ item, time: parseInstant(item.createdAt), weight: weightOf(item) }))
    .sort((a, b) => (a.time !== null && b.time !== null && b.time - a.time) || b.weight - a.weight)
    .map(({ item }) => item);
}

export function buildEventActivityNotificationItems(
  activities: readonly PulseEventActivity[],
): NotificationItem[] {
  return rankEventActivityNotifications(
    enrichEventActivityNotifications(activities.map(mapPulseEventActivityToNotification)),
  );
}
