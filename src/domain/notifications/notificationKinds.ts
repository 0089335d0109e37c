/*
 * Maps a notification type to its defaults: semantic type, filter, card, icon, fallback copy and
 * link. Other modules reach the table through notificationKindOf, which also answers for types
 * that the table lacks. The defaults are starting points. resolveNotificationSemanticType looks at
 * the key and text before it takes the semantic type from here, resolveNotificationFilterBucket
 * may move an item away from its filter, and resolveNotificationDeepLink uses the link last.
 */
import type { NotificationItem, NotificationType } from './notificationItem';

/**
 * This list exists at run time because buildNotificationFilterCounts creates its counters from it.
 * The type below is derived from it, so a filter added here gets a counter without further
 * changes.
 */
export const NOTIFICATION_FILTERS = [
  'all',
  'following',
  'events',
  'for_you',
  'updates',
  'invites',
  'follows',
  'feedback',
  'verified',
] as const;

export type NotificationFilter = (typeof NOTIFICATION_FILTERS)[number];

/** More specific than the type, because it also depends on the notification's key or text. */
export type NotificationSemanticType =
  | 'welcome'
  | 'world_cup_started'
  | 'app_update'
  | 'team_match_soon'
  | 'nearby_live_started'
  | 'go_live_started'
  | 'go_live_clip_added'
  | 'invite'
  | 'event_approved'
  | 'verification'
  | 'venue_promo_approved'
  | 'dm_message'
  | 'event_starting_soon'
  | 'saved_event'
  | 'event_live_now'
  | 'event_update'
  | 'pulse_alert'
  | 'rsvp_activity'
  | 'new_follower'
  | 'system';

type FallbackCopy =
  | 'system'
  | 'invite'
  | 'eventUpdate'
  | 'savedEvent'
  | 'rsvpActivity'
  | 'followingActivity'
  | 'ownedEvent'
  | 'verification'
  | 'pulseAlert'
  | 'reminder'
  | 'dmMessage'
  | 'goLiveStarted'
  | 'goLiveClipAdded'
  | 'majorEventAnnouncement'
  | 'worldCupStarted'
  | 'appUpdate'
  | 'teamMatchSoon'
  | 'generic';

type NotificationKind = {
  /** Used unless the notification's key or text is more specific. */
  semantic: NotificationSemanticType;
  /**
   * Where the item starts, not always where it ends: an event kind can still be moved to 'for_you'
   * or 'follows', depending on the user's events.
   */
  filter: NotificationFilter;
  card: 'event' | 'invite' | 'social';
  /** Shown if the notification has neither an `actorAvatar` nor an `icon`. */
  icon?: string;
  /** A key below "notifications.fallback". */
  copy: FallbackCopy;
  /** The link of an item that has no target of its own. */
  link?: string;
  alwaysFallbackCopy?: true;
};

/**
 * Shared by product_update and new_feature as the same object. app_update spreads it into a new
 * object to change the semantic type alone, so an edit here reaches all three types.
 */
const UPDATE = {
  semantic: 'system',
  filter: 'updates',
  card: 'event',
  icon: '✨',
  copy: 'appUpdate',
  link: 'oravine://home',
} as const;

/**
 * The Record type makes the compiler demand an entry for a newly added notification type. An entry
 * without a link, such as invite, leaves resolveNotificationDeepLink with undefined when the
 * item's own data gives no target.
 */
const NOTIFICATION_KINDS: Readonly<Record<NotificationType, NotificationKind>> = {
  system: { semantic: 'system', filter: 'for_you', card: 'social', copy: 'system', link: 'oravine://home' },
  invite: { semantic: 'invite', filter: 'invites', card: 'invite', icon: '👥', copy: 'invite' },
  event_update: { semantic: 'event_update', filter: 'events', card: 'event', copy: 'eventUpdate' },
  saved_event: { semantic: 'saved_event', filter: 'events', card: 'event', copy: 'savedEvent' },
  rsvp_activity: {
    semantic: 'rsvp_activity',
    filter: 'events',
    card: 'event',
    icon: '👥',
    copy: 'rsvpActivity',
  },
  following_activity: {
    semantic: 'new_follower',
    filter: 'following',
    card: 'social',
    icon: '★',
    copy: 'followingActivity',
  },
  owned_event: { semantic: 'system', filter: 'events', card: 'event', copy: 'ownedEvent' },
  verification: {
    semantic: 'verification',
    filter: 'verified',
    card: 'social',
    icon: '✓',
    copy: 'verification',
  },
  pulse_alert: { semantic: 'pulse_alert', filter: 'for_you', card: 'event', icon: '⚡', copy: 'pulseAlert' },
  reminder: {
    semantic: 'event_starting_soon',
    filter: 'events',
    card: 'event',
    icon: '⏰',
    copy: 'reminder',
  },
  dm_message: {
    semantic: 'dm_message',
    filter: 'for_you',
    card: 'social',
    icon: '💬',
    copy: 'dmMessage',
    link: 'oravine://notifications',
  },
  go_live_started: {
    semantic: 'go_live_started',
    filter: 'following',
    card: 'event',
    copy: 'goLiveStarted',
    link: 'oravine://pulse/live',
  },
  go_live_clip_added: {
    semantic: 'go_live_clip_added',
    filter: 'following',
    card: 'event',
    copy: 'goLiveClipAdded',
    link: 'oravine://pulse/live',
  },
  major_event_announcement: {
    semantic: 'system',
    filter: 'events',
    card: 'event',
    icon: '⚡',
    copy: 'majorEventAnnouncement',
    link: 'oravine://world-cup',
    alwaysFallbackCopy: true,
  },
  world_cup_started: {
    semantic: 'world_cup_started',
    filter: 'for_you',
    card: 'event',
    copy: 'worldCupStarted',
    link: 'oravine://world-cup',
    alwaysFallbackCopy: true,
  },
  app_update: { ...UPDATE, semantic: 'app_update' },
  product_update: UPDATE,
  new_feature: UPDATE,
  team_match_soon: {
    semantic: 'team_match_soon',
    filter: 'events',
    card: 'event',
    icon: '⏰',
    copy: 'teamMatchSoon',
    link: 'oravine://world-cup',
  },
};

/**
 * Its filter 'for_you' keeps an item of unknown type visible in a tab, and without a link it opens
 * nothing by default.
 */
const UNKNOWN_KIND: NotificationKind = {
  semantic: 'system',
  filter: 'for_you',
  card: 'event',
  copy: 'generic',
};

/** A stored item may have a type that only a later version of the app knows. */
export function notificationKindOf({ type }: Pick<NotificationItem, 'type'>): NotificationKind {
  // A plain lookup would also find inherited members, so a stored type such as 'toString' would
  // return a function instead of a kind. Object.hasOwn sends such values to UNKNOWN_KIND.
  return Object.hasOwn(NOTIFICATION_KINDS, type) ? NOTIFICATION_KINDS[type] : UNKNOWN_KIND;
}
