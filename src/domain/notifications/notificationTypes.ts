import { isKeyOf, isOneOf } from '@/core/values/read';

import type { NotificationMetadata, NotificationType } from './notificationItem';
import { readNotificationKey } from './notificationMetadata';

export const NOTIFICATION_DB_TYPES = [
  'spot_submitted',
  'spot_approved',
  'spot_rejected',
  'event_rsvp',
  'match_reminder',
  'nearby_spot',
  'system',
  'entity_new_event',
  'entity_event_updated',
  'entity_event_cancelled',
] as const;

export type NotificationDbType = (typeof NOTIFICATION_DB_TYPES)[number];

export function isNotificationDbType(value: unknown): value is NotificationDbType {
  return isOneOf(value, NOTIFICATION_DB_TYPES);
}

const TYPE_BY_PIPELINE = {
  welcome: 'system',
  rsvp_confirmed: 'rsvp_activity',
  friend_joined_event: 'rsvp_activity',
  rsvp_activity: 'rsvp_activity',
  event_rsvp_milestone: 'rsvp_activity',
  promotion_approved: 'saved_event',
  city_trending: 'pulse_alert',
  live_scene_trending: 'pulse_alert',
  badge_earned: 'pulse_alert',
  match_starting_soon: 'team_match_soon',
  team_match_soon: 'team_match_soon',
  team_match_live: 'team_match_soon',
  team_match_final: 'team_match_soon',
  event_match_day_update: 'team_match_soon',
  world_cup_started: 'world_cup_started',
  major_event_announcement: 'major_event_announcement',
  official_fan_zone_open: 'major_event_announcement',
  app_update: 'app_update',
  product_update: 'product_update',
  new_feature: 'new_feature',
  event_starting_soon: 'reminder',
  event_tomorrow: 'reminder',
  event_weather_alert: 'reminder',
  event_created_confirmation: 'owned_event',
  new_follower: 'following_activity',
  profile_like: 'following_activity',
  comment_activity: 'following_activity',
  dm_message: 'dm_message',
  nearby_live_started: 'go_live_started',
  event_organizer_update: 'event_update',
  event_chat_message: 'event_update',
  event_venue_update: 'event_update',
  event_schedule_change: 'event_update',
  event_capacity_alert: 'event_update',
  event_logistics_update: 'event_update',
} as const satisfies Record<string, NotificationType>;

const TYPE_BY_KEY_PREFIX: [prefix: string, type: NotificationType][] = [
  ['event_invite:', 'invite'],
  ['event_update:', 'event_update'],
  ['dm_message:', 'dm_message'],
  ['go_live_started:', 'go_live_started'],
  ['go_live_clip_added:', 'go_live_clip_added'],
  ['world_cup_started', 'world_cup_started'],
  ['major_event_announcement:', 'major_event_announcement'],
  ['app_update:', 'app_update'],
  ['product_update:', 'product_update'],
  ['new_feature:', 'new_feature'],
  ['team_match_soon:', 'team_match_soon'],
  ['nearby_live_started:', 'go_live_started'],
  ['comment_on_content:', 'following_activity'],
  ['comment_reply:', 'following_activity'],
  ['badge_earned:', 'pulse_alert'],
];

const TYPE_BY_DB_TYPE: Record<NotificationDbType, NotificationType> = {
  spot_submitted: 'verification',
  spot_approved: 'saved_event',
  spot_rejected: 'verification',
  event_rsvp: 'rsvp_activity',
  match_reminder: 'reminder',
  nearby_spot: 'pulse_alert',
  system: 'system',
  entity_new_event: 'event_update',
  entity_event_updated: 'event_update',
  entity_event_cancelled: 'event_update',
};

export function resolvePipelineNotificationType(
  metadata: NotificationMetadata | undefined,
): NotificationType | null {
  const pipeline = metadata?.pipeline_type;
  return isKeyOf(TYPE_BY_PIPELINE, pipeline) ? TYPE_BY_PIPELINE[pipeline] : null;
}

/** Checks the notification's pipeline and key first, because the row's type is too general. */
export function fromDbNotificationType(
  dbType: string,
  metadata: NotificationMetadata | undefined,
): NotificationType {
  const pipelineType = resolvePipelineNotificationType(metadata);
  if (pipelineType) return pipelineType;

  const key = readNotificationKey(metadata) ?? '';
  if (key === 'major_event_announcement') return 'major_event_announcement';
  const byKey = TYPE_BY_KEY_PREFIX.find(([prefix]) => key.startsWith(prefix));
  if (byKey) return byKey[1];
  return isNotificationDbType(dbType) ? TYPE_BY_DB_TYPE[dbType] : 'system';
}
