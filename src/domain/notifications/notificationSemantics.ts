/*
 * Works out what a notification is really about and whether it carries the ids needed to open its
 * target. resolveNotificationSemanticType is the base: the checks for event lifecycle and go-live,
 * the event id lookup and the route validation all build on it. It trusts the key first, then the
 * type together with the text, and finally the default of the kind.
 */
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { containsAny } from '@/core/text/words';
import { isOneOf } from '@/core/values/read';

import type { NotificationItem, NotificationMetadata } from './notificationItem';
import { notificationKindOf, type NotificationSemanticType } from './notificationKinds';
import { readNotificationKey, WELCOME_NOTIFICATION_KEY } from './notificationMetadata';

export type NotificationRouteCheck =
  | { valid: true }
  | {
      valid: false;
      reason: 'dismissed' | 'missing_route_target' | 'missing_event_id' | 'missing_live_session_id';
    };

/**
 * The first matching prefix wins. 'world_cup_started' has no colon, so it matches the bare key as
 * well as a longer one.
 */
const SEMANTIC_BY_KEY: [prefix: string, semantic: NotificationSemanticType][] = [
  ['world_cup_started', 'world_cup_started'],
  ['app_update:', 'app_update'],
  ['team_match_soon:', 'team_match_soon'],
  ['nearby_live_started:', 'nearby_live_started'],
  ['go_live_started:', 'go_live_started'],
  ['go_live_clip_added:', 'go_live_clip_added'],
  ['event_invite:', 'invite'],
  ['event_approved:', 'event_approved'],
  ['event_rejected:', 'verification'],
  ['venue_promo_access_approved:', 'venue_promo_approved'],
  ['dm_message:', 'dm_message'],
];

const EVENT_LIFECYCLE = [
  'event_approved',
  'event_starting_soon',
  'event_live_now',
  'event_update',
  'saved_event',
] as const;
const GO_LIVE = ['go_live_started', 'go_live_clip_added'] as const;

const VALID: NotificationRouteCheck = { valid: true };

export function resolveNotificationSemanticType(item: NotificationItem): NotificationSemanticType {
  const { type, title, body } = item;
  const key = readNotificationKey(item.metadata) ?? '';
  if (key === WELCOME_NOTIFICATION_KEY) return 'welcome';

  const byKey = SEMANTIC_BY_KEY.find(([prefix]) => key.startsWith(prefix));
  // The key outranks the type, so an item of type 'system' with the key 'event_invite:7' is an
  // invite.
  if (byKey) return byKey[1];
  if (isOneOf(type, GO_LIVE)) return type;
  if (key.startsWith('match_reminder:')) return 'event_starting_soon';

  // Approvals arrive as saved_event, so the key or the title has to tell them from an ordinary
  // saved event.
  const isApproval = key.startsWith('spot_approved:') || title.toLowerCase().includes('event approved');
  if (type === 'saved_event' && isApproval) return 'event_approved';
  const isLiveNow = containsAny(`${title} ${body}`.toLowerCase(), ['now live', 'is live on']);
  if (type === 'event_update' && isLiveNow) return 'event_live_now';
  return notificationKindOf(item).semantic;
}

export function isEventLifecycleNotification(item: NotificationItem): boolean {
  return isOneOf(resolveNotificationSemanticType(item), EVENT_LIFECYCLE);
}

export function isGoLiveNotification(item: NotificationItem): boolean {
  return isOneOf(resolveNotificationSemanticType(item), GO_LIVE);
}

export function readEventIdFromNotification(item: NotificationItem): string | undefined {
  const { entity, metadata, type } = item;
  // An entity that is an event comes first, then event_id in the metadata. An id that is not a
  // UUID is skipped rather than returned.
  if (entity?.type === 'event' && isUuid(entity.id)) return entity.id;

  const eventId = trimToNull(metadata?.event_id);
  if (isUuid(eventId)) return eventId;
  // The entity may have a type other than 'event', for example 'system' when the row's type was
  // not recognised. Its id is taken as an event id only for invites and lifecycle items, as
  // elsewhere it could belong to a user or a venue.
  const isAboutEvent = type === 'invite' || isEventLifecycleNotification(item);
  return isAboutEvent && isUuid(entity?.id) ? entity.id : undefined;
}

export function readLiveSessionIdFromMetadata(
  metadata: NotificationMetadata | undefined,
): string | undefined {
  const key = readNotificationKey(metadata) ?? '';
  const fromKey = /^(?:go_live_started|go_live_clip_added):(.*)$/s.exec(key)?.[1];
  // The metadata field goes first, and a malformed value there still lets the id from the key be
  // used.
  return [trimToNull(metadata?.live_session_id), trimToNull(fromKey)].find(isUuid);
}

export function validateNotificationRouteTarget(item: NotificationItem): NotificationRouteCheck {
  if (item.status === 'dismissed') return { valid: false, reason: 'dismissed' };

  const semantic = resolveNotificationSemanticType(item);
  // The semantic type selects which id is required. Types outside these three groups, such as
  // 'system', pass without any check.
  if (isOneOf(semantic, GO_LIVE)) {
    if (!readLiveSessionIdFromMetadata(item.metadata))
      return { valid: false, reason: 'missing_live_session_id' };
  } else if (semantic === 'invite' || semantic === 'dm_message') {
    // An item can be an invite or a message by its type alone, with no key at all, so the prefix
    // is checked here. What follows the prefix is not checked: 'dm_message:old' passes.
    const prefix = semantic === 'invite' ? 'event_invite:' : 'dm_message:';
    if (!readNotificationKey(item.metadata)?.startsWith(prefix))
      return { valid: false, reason: 'missing_route_target' };
  } else if (isOneOf(semantic, EVENT_LIFECYCLE) && !readEventIdFromNotification(item)) {
    return { valid: false, reason: 'missing_event_id' };
  }
  return VALID;
}
