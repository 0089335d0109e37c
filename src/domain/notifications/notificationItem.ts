import type { UnknownRecord } from '@/core/values/read';

const NOTIFICATION_TYPES = [
  'system',
  'invite',
  'event_update',
  'saved_event',
  'rsvp_activity',
  'following_activity',
  'owned_event',
  'verification',
  'pulse_alert',
  'reminder',
  'dm_message',
  'go_live_started',
  'go_live_clip_added',
  'major_event_announcement',
  'world_cup_started',
  'app_update',
  'product_update',
  'new_feature',
  'team_match_soon',
] as const;

export type NotificationType = (typeof NOTIFICATION_TYPES)[number];

export type NotificationPriority = 'high' | 'medium' | 'low';
export type NotificationStatus = 'unread' | 'read' | 'dismissed' | 'archived';
export type NotificationReadState = 'unread' | 'read';

/** Comes from a JSON column, so each value may have any type. */
export type NotificationMetadata = UnknownRecord;

export type NotificationEntity = {
  type: 'event' | 'user' | 'venue' | 'scene' | 'system';
  id: string;
  name?: string;
};

export type NotificationAction = {
  id: string;
  label: string;
  kind: 'primary' | 'secondary' | 'text';
  /** An app route, such as "/event/[id]", or an app link. */
  route?: string;
  params?: Record<string, string>;
  requiresAuth?: boolean;
};

export type NotificationItem = {
  /** The UUID of the backend's row. An item without a row has another kind of id. */
  id: string;
  type: NotificationType;
  priority: NotificationPriority;
  status: NotificationStatus;
  readState: NotificationReadState;
  title: string;
  body: string;
  createdAt: string;
  source: 'system' | 'user' | 'venue';
  metadata?: NotificationMetadata;
  actorUserId?: string;
  actorName?: string;
  actorAvatar?: string;
  entity?: NotificationEntity;
  actions?: NotificationAction[];
  thumbnailUrl?: string;
  thumbnailBadge?: 'live' | 'countdown' | 'verified';
  /** A character such as "⏰", shown if there is no `actorAvatar`. */
  icon?: string;
  /** A second line, such as "Venue update · Fado Night". */
  contextLine?: string;
  isPriority?: boolean;
};
