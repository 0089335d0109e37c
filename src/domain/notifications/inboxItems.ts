import { t } from '@i18n/i18n';

import { firstNonBlank, trimToLowerCase, trimToNull } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant, toIso } from '@/core/time/instants';
import { dedupeAndMergeByKey, uniqueBy, unique } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';

import { filterLegacyAppUpdateNotifications } from './appReleases';
import type { NotificationItem, NotificationPriority, NotificationStatus } from './notificationItem';
import {
  isQaSeedNotification,
  readActorUserIdFromMetadata,
  readNotificationKey,
  WELCOME_NOTIFICATION_KEY,
} from './notificationMetadata';
import { readLiveSessionIdFromMetadata } from './notificationSemantics';
import { filterStaleEventReminderNotifications } from './startReminders';
import { enrichAccountWelcomeNotification } from './welcome';

const LIVE_TYPES = ['go_live_started', 'go_live_clip_added', 'pulse_alert'];

const STATUS_RANK: Record<NotificationStatus, number> = { read: 1, unread: 2, archived: 3, dismissed: 4 };
const PRIORITY_RANK: Record<NotificationPriority, number> = { low: 1, medium: 2, high: 3 };

/** The number of days after which a notice to all members expires, by its key or type. */
const BROADCAST_DAYS: Record<string, number | undefined> = {
  [WELCOME_NOTIFICATION_KEY]: 14,
  major_event_announcement: 7,
  world_cup_started: 7,
  app_update: 14,
};

function isBadgeItem({ metadata }: NotificationItem): boolean {
  return (
    metadata?.pipeline_type === 'badge_earned' ||
    (readNotificationKey(metadata)?.startsWith('badge_earned:') ?? false)
  );
}

const actorOf = ({ actorUserId, metadata }: NotificationItem) =>
  actorUserId ?? readActorUserIdFromMetadata(metadata);

function minuteOf({ createdAt }: NotificationItem): string {
  const time = parseInstant(createdAt);
  return time === null ? 'invalid-time' : toIso(time).slice(0, 16);
}

function notificationDedupeKey(item: NotificationItem): string {
  const { type, entity, metadata, source } = item;
  const actor = actorOf(item);
  if (isBadgeItem(item)) {
    const earner = (entity?.type === 'user' && entity.id) || actor || 'self';
    return ['badge_earned_batch', earner, minuteOf(item)].join('::');
  }
  const key = readNotificationKey(metadata);
  if (key) return `notification_key::${key}`;

  const title = trimToLowerCase(item.title);
  if (actor && LIVE_TYPES.includes(type)) {
    const sessionId = readLiveSessionIdFromMetadata(metadata);
    if (sessionId) return ['live_session', type, actor, sessionId].join('::');
    const city = firstNonBlank(metadata?.city_key, metadata?.city) ?? 'unknown-city';
    if (containsAny(title, ['is live', 'live now'])) return ['live_active', type, actor, city].join('::');
  }
  const subject = entity ? `${entity.type}:${entity.id}` : 'no-entity';
  return [type, subject, source, title, trimToLowerCase(item.body), minuteOf(item)].join('::');
}

function pickPreferredNotification(held: NotificationItem, next: NotificationItem): NotificationItem {
  const heldTime = parseInstant(held.createdAt);
  const nextTime = parseInstant(next.createdAt);
  if (heldTime !== null && nextTime !== null && heldTime !== nextTime)
    return nextTime > heldTime ? next : held;
  return held.readState !== next.readState && next.readState === 'unread' ? next : held;
}

/** Reading or dismissing a merged item applies to all notifications with these ids. */
export function notificationMemberIds({ id, metadata }: NotificationItem): string[] {
  const grouped = readStringList(metadata?.grouped_notification_ids);
  return grouped.length > 0 ? unique(grouped) : [id];
}

function mergeNotificationFields(preferred: NotificationItem, other: NotificationItem): NotificationItem {
  const isBatch = isBadgeItem(preferred) || isBadgeItem(other);
  const pick = <Field extends keyof NotificationItem>(field: Field) => preferred[field] || other[field];
  const strongest = <Rank extends string>(ranks: Record<Rank, number>, own: Rank, theirs: Rank) =>
    ranks[theirs] > ranks[own] ? theirs : own;
  const actions = uniqueBy([...(preferred.actions ?? []), ...(other.actions ?? [])], ({ id }) => id);
  const members = new Set([...notificationMemberIds(preferred), ...notificationMemberIds(other)]);

  const merged: NotificationItem = {
    ...preferred,
    actions: actions.length > 0 ? actions : undefined,
    status: strongest(STATUS_RANK, preferred.status, other.status),
    priority: strongest(PRIORITY_RANK, preferred.priority, other.priority),
    readState: preferred.readState === 'unread' ? 'unread' : other.readState,
    isPriority: pick('isPriority'),
    actorName: pick('actorName'),
    actorAvatar: pick('actorAvatar'),
    thumbnailUrl: pick('thumbnailUrl'),
    thumbnailBadge: pick('thumbnailBadge'),
    icon: pick('icon'),
    contextLine: pick('contextLine'),
    metadata: {
      ...other.metadata,
      ...preferred.metadata,
      ...(members.size > 1 && { grouped_notification_ids: [...members] }),
      ...(isBatch && { pipeline_type: 'badge_earned', badge_batch: true }),
    },
  };

  const bodies = [trimToNull(preferred.body), trimToNull(other.body)];
  if (!isBatch || bodies.includes(null) || bodies[0] === bodies[1]) return merged;
  return {
    ...merged,
    title: t('notifications.badgesMerged.title'),
    body: t('notifications.badgesMerged.body', { count: members.size }),
  };
}

export function dedupeNotifications(items: readonly NotificationItem[]): NotificationItem[] {
  return dedupeAndMergeByKey(
    items,
    notificationDedupeKey,
    pickPreferredNotification,
    mergeNotificationFields,
  );
}

/** In days. */
export function notificationAge({ createdAt }: NotificationItem, now: number): number | undefined {
  const time = parseInstant(createdAt);
  return time === null ? undefined : Math.max(0, now - time) / DAY_MS;
}

export function isStaleBroadcastNotification(item: NotificationItem, now = currentTime()): boolean {
  if (item.status === 'dismissed' || item.status === 'archived') return true;
  const age = notificationAge(item, now);
  const limits = [readNotificationKey(item.metadata) ?? '', item.type].map((name) => BROADCAST_DAYS[name]);
  return age !== undefined && limits.some((days) => days !== undefined && age > days);
}

export function normalizeInboxItems(
  items: readonly NotificationItem[],
  now = currentTime(),
): NotificationItem[] {
  const real = items
    .map(enrichAccountWelcomeNotification)
    .filter(({ metadata }) => !isQaSeedNotification(metadata));
  const current = dedupeNotifications(filterLegacyAppUpdateNotifications(real)).filter(
    (item) => !isStaleBroadcastNotification(item, now),
  );
  return filterStaleEventReminderNotifications(current, now);
}
