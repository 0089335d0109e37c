/*
 * Works out which buttons a notification offers. One chain of checks goes from the most specific
 * case to the most general, and the first case that applies decides the whole set, so the order of
 * the checks matters. Routes are either ready links or templates such as '/event/[id]' with their
 * values in params. Buttons that were stored earlier pass through a separate check, which drops
 * event buttons that have no usable event id.
 */
import { t } from '@i18n/i18n';

import { isUuid } from '@/core/text/uuid';

import { isMatchdayReleaseRoute, resolveAppUpdateCtaLabel } from './appReleases';
import { type NotificationDeepLink, parseNotificationDeepLink } from './deepLinks';
import type { NotificationAction, NotificationItem } from './notificationItem';
import type { NotificationSemanticType } from './notificationKinds';
import { resolveNotificationDeepLink } from './notificationLinks';
import { readNotificationKey } from './notificationMetadata';
import {
  isEventLifecycleNotification,
  isGoLiveNotification,
  readEventIdFromNotification,
  readLiveSessionIdFromMetadata,
  resolveNotificationSemanticType,
  validateNotificationRouteTarget,
} from './notificationSemantics';

/** "Going" and "Maybe" answer the invitation directly, so they have no route. */
export function buildInviteNotificationActions(eventId: string): NotificationAction[] {
  return [
    { id: 'invite-going', label: 'Going', kind: 'primary', requiresAuth: true },
    { id: 'invite-maybe', label: 'Maybe', kind: 'secondary', requiresAuth: true },
    { id: 'invite-view', label: 'View', kind: 'text', route: '/event/[id]', params: { id: eventId } },
  ];
}

function labelDeepLink(
  item: NotificationItem,
  semantic: NotificationSemanticType,
  link: string,
  { kind }: NotificationDeepLink,
): string {
  // The kind of notification chooses the label first; the kind of link matters only in the default
  // case.
  switch (semantic) {
    case 'world_cup_started':
      return t('notifications.actions.openMatchday');
    case 'app_update':
      return isMatchdayReleaseRoute(link)
        ? t('notifications.actions.openMatchday')
        : resolveAppUpdateCtaLabel(item.metadata);
    case 'team_match_soon':
      return t('notifications.actions.viewMatch');
    case 'nearby_live_started':
      return t('notifications.actions.viewLive');
    case 'event_starting_soon':
      return t('notifications.actions.viewEvent');
    default:
      return t(
        kind === 'curated_list' ? 'notifications.actions.viewCuratedList' : 'notifications.actions.open',
      );
  }
}

function listMessageActions(item: NotificationItem, key: string): NotificationAction[] {
  const label = t('notifications.actions.openMessage');
  // A key without the prefix passes through replace unchanged and then has to pass the UUID check
  // like any other.
  const id = key.replace('dm_message:', '').trim();
  if (isUuid(id)) return [{ id: 'open-dm', label, kind: 'secondary', route: '/thread/[id]', params: { id } }];

  // Without a thread id, the button starts a new message to the user the item is about. If that id
  // is not a UUID either, there is no button.
  const { entity } = item;
  if (entity?.type !== 'user' || !isUuid(entity.id)) return [];
  const params = { recipientUserId: entity.id };
  return [{ id: 'open-dm-sender', label, kind: 'secondary', route: '/inbox/new', params }];
}

function listLiveActions(item: NotificationItem, semantic: NotificationSemanticType): NotificationAction[] {
  const sessionId = readLiveSessionIdFromMetadata(item.metadata);
  // A live button without a session would have nothing to open, so none is offered.
  if (!sessionId) return [];
  const isClip = semantic === 'go_live_clip_added';
  const label = t(isClip ? 'notifications.actions.viewClip' : 'notifications.actions.viewLive');
  return [{ id: 'view-live', label, kind: 'primary', route: '/pulse/live', params: { sessionId } }];
}

function listActions(item: NotificationItem): NotificationAction[] {
  const key = readNotificationKey(item.metadata) ?? '';
  // Crew invitations are settled by their key alone. A malformed id ends with no buttons and does
  // not fall through to the general cases.
  if (key.startsWith('crew_invite:')) {
    return isUuid(key.slice('crew_invite:'.length))
      ? [{ id: 'open-crew-invite', label: 'View Crew invitation', kind: 'primary', route: '/inbox/crews' }]
      : [];
  }

  const semantic = resolveNotificationSemanticType(item);
  const hasTarget = validateNotificationRouteTarget(item).valid;
  // Live items also end here: if the target is invalid, neither a deep link nor an event button
  // replaces the missing live button.
  if (isGoLiveNotification(item)) return hasTarget ? listLiveActions(item, semantic) : [];

  // The link resolver expects a flat entityId, while the item keeps it inside entity.
  const route = resolveNotificationDeepLink({ ...item, entityId: item.entity?.id });
  const link = parseNotificationDeepLink(route);
  // A link that parses takes precedence over the message and event buttons, and it gives exactly
  // one button.
  if (route && link) {
    const id = link.kind === 'curated_list' ? 'view-curated-list' : 'open-deep-link';
    return [{ id, label: labelDeepLink(item, semantic, route, link), kind: 'primary', route }];
  }
  if (semantic === 'dm_message') return listMessageActions(item, key);

  const eventId = readEventIdFromNotification(item);
  // From here on the buttons lead to an event, so both an id and a valid target are required.
  if (!eventId || !hasTarget) return [];
  if (semantic === 'invite') return buildInviteNotificationActions(eventId);
  // Other kinds may mention an event too, but only lifecycle items and reminders get the button
  // for it.
  if (!isEventLifecycleNotification(item) && item.type !== 'reminder') return [];
  const label = t('notifications.actions.viewEvent');
  return [{ id: 'view-event', label, kind: 'secondary', route: '/event/[id]', params: { id: eventId } }];
}

export function buildNotificationActions(item: NotificationItem): NotificationAction[] | undefined {
  const actions = listActions(item);
  // Callers get undefined instead of an empty list, so a present list has at least one button.
  return actions.length > 0 ? actions : undefined;
}

/**
 * The id and the route are both tested, because a button may hold the template route or a finished
 * event link.
 */
function isEventAction({ id, route }: NotificationAction): boolean {
  return (
    id === 'view-event' ||
    id === 'invite-view' ||
    route === '/event/[id]' ||
    (route?.startsWith('oravine://event/') ?? false)
  );
}

export function sanitizeRetainedNotificationActions(
  item: NotificationItem,
  actions: NotificationAction[] | undefined,
): NotificationAction[] | undefined {
  const kept = (actions ?? []).filter((action) => {
    // An id in the button's own params is checked first. A finished link has no such id, so the
    // event id read from the item is checked instead.
    const ownId = action.route === '/event/[id]' && action.params?.id;
    // Buttons that do not concern events are kept without a check.
    return !isEventAction(action) || isUuid(ownId ? ownId.trim() : readEventIdFromNotification(item));
  });
  return kept.length > 0 ? kept : undefined;
}
