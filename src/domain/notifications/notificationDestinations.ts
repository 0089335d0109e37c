/*
 * Decides where a tap on a notification, or on one of its buttons, leads. For the item, precise
 * ids in the metadata come first, then its deep link, then ids gathered from the key, the actions
 * and the entity. A button is judged by its own route and falls back to the item's destination
 * when that route leads nowhere. Null means that no destination was found.
 */
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readString } from '@/core/values/read';
import { isAppPath, type PlainHref } from '@/domain/shell/routeHref';

import {
  isLinkableEntityType,
  type NotificationDeepLink,
  parseNotificationDeepLink,
  readDeepLinkFromNotificationMetadata,
} from './deepLinks';
import { FOLLOWING_ACTIVITY_FEED_SOURCE } from './followingActivity';
import type { NotificationAction, NotificationItem } from './notificationItem';
import { readActorUserIdFromMetadata, readNotificationKey } from './notificationMetadata';
import { readEventIdFromNotification, readLiveSessionIdFromMetadata } from './notificationSemantics';

export type NotificationDestination =
  | NotificationDeepLink
  | { kind: 'new_message'; userId: string }
  | { kind: 'path'; path: PlainHref };

/**
 * The empty string lets the prefix tests below simply fail for items without a key.
 */
const keyOf = ({ metadata }: NotificationItem) => readNotificationKey(metadata) ?? '';

export function resolveSpecificNotificationTarget(item: NotificationItem): NotificationDeepLink | null {
  const { metadata } = item;
  // A value that is not a UUID is treated as missing, so it cannot become a target.
  const idOf = (field: string) => {
    const id = trimToNull(metadata?.[field]);
    return isUuid(id) ? id : null;
  };
  // Comment items are settled inside this branch. A "comment_reply:" key with a valid content id
  // and content type "event" opens that event's comments; an unsupported content type gives null,
  // even if post_id is set.
  if (/^comment_(on_content|reply):/.test(keyOf(item))) {
    const contentId = idOf('content_id');
    if (contentId && metadata?.content_type === 'event')
      return { kind: 'event_comments', eventId: contentId };
    return contentId && metadata?.content_type === 'pulse_post'
      ? { kind: 'pulse_post', postId: contentId }
      : null;
  }
  const roomId = idOf('audio_room_id');
  const postId = idOf('post_id');
  // The room wins when an item names both a room and a post.
  if (roomId) return { kind: 'audio_room', roomId };
  return postId ? { kind: 'pulse_post', postId } : null;
}

export function resolveDmThreadIdFromNotification(item: NotificationItem): string | undefined {
  const key = keyOf(item);
  const fromKey = key.startsWith('dm_message:') ? key.slice('dm_message:'.length).trim() : null;
  const fromAction = item.actions?.find(({ route, params }) => route === '/thread/[id]' && params?.id)?.params
    ?.id;
  // The key is tried first. If its id is malformed, a valid id from a thread button is still used.
  return [fromKey, fromAction].find(isUuid);
}

export function resolveDmRecipientUserIdFromNotification({
  actions,
  entity,
}: NotificationItem): string | undefined {
  const fromAction = actions?.find(({ route, params }) => route === '/inbox/new' && params?.recipientUserId);
  // For an entity that is not a user the second entry is false, which find skips like a malformed
  // id.
  return [fromAction?.params?.recipientUserId, entity?.type === 'user' && entity.id].find(isUuid);
}

export function resolveNotificationActorUserId(item: NotificationItem): string | undefined {
  const { actorUserId, metadata, entity } = item;
  // On message items the user entity serves as the recipient above, so here it does not count as
  // the actor.
  const subject = entity?.type === 'user' && !keyOf(item).startsWith('dm_message:') && entity.id;
  return [actorUserId, readActorUserIdFromMetadata(metadata), subject].find(isUuid);
}

export function resolveNotificationEntityProfileTarget({
  metadata,
}: NotificationItem): NotificationDeepLink | null {
  const entityId = readString(metadata?.public_entity_id);
  const entityType = metadata?.entity_type;
  return entityId && isLinkableEntityType(entityType)
    ? { kind: 'entity_profile', entityType, entityId }
    : null;
}

function toPath(route = ''): NotificationDestination | null {
  // A "[" marks a template whose values were not filled in, and such a route cannot be opened.
  return isAppPath(route) && !route.includes('[') ? { kind: 'path', path: route } : null;
}

function refineLink(item: NotificationItem, link: NotificationDeepLink): NotificationDestination {
  // These links lead only to a general screen. A live link that already names its session is
  // precise enough and stays as it is.
  const isLanding =
    link.kind === 'home' ||
    link.kind === 'notifications' ||
    (link.kind === 'pulse_live' && !link.liveSessionId);
  if (!isLanding) return link;

  // A session is preferred to an event. Only a home link may also borrow the route of the first
  // button, and if nothing better turns up, the original link stays.
  const liveSessionId = readLiveSessionIdFromMetadata(item.metadata);
  if (liveSessionId) return { kind: 'live', liveSessionId };
  const eventId = readEventIdFromNotification(item);
  if (eventId) return { kind: 'event', eventId };
  return (link.kind === 'home' && toPath(item.actions?.[0]?.route)) || link;
}

function toLiveSession(sessionId: string | undefined): NotificationDeepLink {
  // A missing or malformed id still opens the live screen, just without a chosen session.
  const id = sessionId?.trim();
  return isUuid(id) ? { kind: 'pulse_live', liveSessionId: id } : { kind: 'pulse_live' };
}

export function resolveNotificationDestination(item: NotificationItem): NotificationDestination | null {
  const specific = resolveSpecificNotificationTarget(item);
  if (specific) return specific;

  // A null link skips the refinement, and the search goes on with the ids below.
  const parsed = parseNotificationDeepLink(readDeepLinkFromNotificationMetadata(item.metadata));
  const link = parsed && refineLink(item, parsed);
  // The member is already on the list of notifications. So a link to it is used only if nothing else is found.
  if (link && link.kind !== 'notifications') return link;

  // An existing thread comes before a new message, so the member continues the conversation if its
  // id is known.
  const conversationId = resolveDmThreadIdFromNotification(item);
  if (conversationId) return { kind: 'messages', conversationId };
  const userId = resolveDmRecipientUserIdFromNotification(item);
  if (userId) return { kind: 'new_message', userId };
  const eventId = readEventIdFromNotification(item);
  if (eventId) return { kind: 'event', eventId };

  const live = item.actions?.find(({ route }) => route === '/pulse/live');
  if (live) return toLiveSession(live.params?.sessionId);
  const actorId = resolveNotificationActorUserId(item);
  // The actor's profile is the target only for items from the following feed; elsewhere a known
  // actor is not enough.
  if (item.metadata?.feed_source === FOLLOWING_ACTIVITY_FEED_SOURCE && actorId)
    return { kind: 'profile', userId: actorId };
  // Here link is either null or the link to the list that was held back above.
  return resolveNotificationEntityProfileTarget(item) ?? link;
}

export function resolveNotificationActionDestination(
  item: NotificationItem,
  { route = '', params = {} }: NotificationAction,
): NotificationDestination | null {
  if (route === '/event/[id]' && isUuid(params.id)) return { kind: 'event', eventId: params.id };
  // A thread button with a malformed id gives null at once and does not open the item's
  // destination instead. An event button with a malformed id goes on to the fallbacks below.
  if (route === '/thread/[id]' && params.id)
    return isUuid(params.id) ? { kind: 'messages', conversationId: params.id } : null;
  if (route === '/inbox/new' && params.recipientUserId)
    return { kind: 'new_message', userId: params.recipientUserId };
  if (route === '/pulse/live') return toLiveSession(params.sessionId);

  // Each step runs only if the one before found nothing, so the button's own route is exhausted
  // before the item is considered.
  return parseNotificationDeepLink(route) ?? toPath(route) ?? resolveNotificationDestination(item);
}
