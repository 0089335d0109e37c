/*
 * Recognizes notifications about events and fills in what their cards need, such as icon, context
 * line and badge. The enrichment first infers a pipeline type and writes it into a copy of the
 * metadata, then derives the kind from that copy, and the kind selects the defaults. The words of
 * the text are searched only when clearer signs are missing. The events tab uses the same
 * recognition and adds a membership check.
 */
import { trimToNull } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { isKeyOf, isOneOf, readString } from '@/core/values/read';
import { isUserEventMember, type UserEventMembership } from '@/domain/events/social/eventMembership';

import { type EventActivityKind, eventActivityKindRow } from './eventActivityKinds';
import type { NotificationItem, NotificationType } from './notificationItem';
import { readNotificationKey } from './notificationMetadata';
import { readEventIdFromNotification } from './notificationSemantics';
import { formatEventReminderCountdownLabel, readEventStartsAtFromNotification } from './startReminders';

/** Marks items that the device creates from the activity at a member's events. */
export const EVENT_ACTIVITY_FEED_SOURCE = 'event_activity_feed';

/**
 * Several pipelines can share a kind. The keys also serve as the list of event pipelines, apart
 * from the two match pipelines below.
 */
const KIND_BY_PIPELINE = {
  event_organizer_update: 'organizer_update',
  event_chat_message: 'event_chat',
  event_venue_update: 'venue_update',
  event_rsvp_milestone: 'rsvp_milestone',
  friend_joined_event: 'rsvp_milestone',
  rsvp_activity: 'rsvp_milestone',
  rsvp_confirmed: 'rsvp_milestone',
  event_schedule_change: 'schedule_change',
  event_capacity_alert: 'capacity_alert',
  event_logistics_update: 'logistics_update',
  event_weather_alert: 'weather_alert',
  event_match_day_update: 'match_day_update',
  event_starting_soon: 'reminder',
  event_tomorrow: 'reminder',
  team_match_soon: 'match_day_update',
  match_starting_soon: 'match_day_update',
} as const satisfies Record<string, EventActivityKind>;

/** Notifications from these pipelines are about a match, not an event. */
const MATCH_PIPELINES = ['team_match_soon', 'match_starting_soon'];

/**
 * These types alone don't make an item event activity; it must also carry an event id.
 */
const EVENT_TYPES = [
  'event_update',
  'saved_event',
  'reminder',
  'team_match_soon',
  'owned_event',
  'rsvp_activity',
  'major_event_announcement',
] as const;

const PIPELINE_BY_KEY: [prefix: string, pipeline: string][] = [
  ['match_reminder:', 'event_starting_soon'],
  ['team_match_soon:', 'event_match_day_update'],
  ['event_update:', 'event_organizer_update'],
];

const PIPELINE_BY_TYPE: { [Type in NotificationType]?: string } = {
  reminder: 'event_starting_soon',
  team_match_soon: 'event_match_day_update',
  rsvp_activity: 'event_rsvp_milestone',
  owned_event: 'event_organizer_update',
};

/**
 * The first entry with a matching word wins, so the order matters. `Capacity changed from 50 to
 * 40` is a schedule change, because `changed from` is tested before `capacity`. The text is in
 * lower case, and so must the words be.
 */
const PIPELINE_BY_WORDS: [words: string[], pipeline: string][] = [
  [['start time', 'changed from'], 'event_schedule_change'],
  [['capacity'], 'event_capacity_alert'],
  [['rain', 'weather'], 'event_weather_alert'],
  [['kickoff', 'match'], 'event_match_day_update'],
  [['posted', 'organizer'], 'event_organizer_update'],
  [['joined', 'rsvp', 'fans'], 'event_rsvp_milestone'],
];

/** The server's own text in lower case. Empty if the app shows a translation instead. */
const wordsOf = ({ title, body, metadata }: NotificationItem) =>
  metadata?.i18n_title_key ? '' : `${title} ${body}`.toLowerCase();
const hasOldValue = ({ metadata }: NotificationItem) => Boolean(metadata?.oldValue);

/**
 * The match pipelines have a kind but are left out here, so their items need an event id or the
 * feed's own mark to count as event activity.
 */
export function isEventActivityPipelineType(value: unknown): boolean {
  return isKeyOf(KIND_BY_PIPELINE, value) && !MATCH_PIPELINES.includes(value);
}

export function isEventActivityNotification(item: NotificationItem): boolean {
  const { metadata, type } = item;
  return (
    metadata?.feed_source === EVENT_ACTIVITY_FEED_SOURCE ||
    isEventActivityPipelineType(metadata?.pipeline_type) ||
    (isOneOf(type, EVENT_TYPES) && readEventIdFromNotification(item) !== undefined)
  );
}

/**
 * Goes from the surest sign to the weakest: the item's own pipeline type, the start of its key,
 * its type, a recorded old value and last the words of its text. Undefined means that none of them
 * applied.
 */
export function inferEventActivityPipelineType(item: NotificationItem): string | undefined {
  const own = readString(item.metadata?.pipeline_type);
  if (own) return own;

  const key = readNotificationKey(item.metadata) ?? '';
  const byKey = PIPELINE_BY_KEY.find(([prefix]) => key.startsWith(prefix))?.[1];
  const known = byKey ?? PIPELINE_BY_TYPE[item.type];
  if (known) return known;
  if (hasOldValue(item)) return 'event_schedule_change';
  return PIPELINE_BY_WORDS.find(([words]) => containsAny(wordsOf(item), words))?.[1];
}

/**
 * The order decides between overlapping words: `Organizer posted an update` is a chat message,
 * because `posted` with `update` is tested before `organizer`. For an item with a translated title
 * the text is empty, so only an old value can give a kind.
 */
function kindFromWords(item: NotificationItem): EventActivityKind | undefined {
  const text = wordsOf(item);
  if (text.includes('posted') && containsAny(text, ['update', 'message'])) return 'event_chat';
  if (text.includes('organizer')) return 'organizer_update';
  if (text.includes('capacity')) return 'capacity_alert';
  if (text.includes('venue')) return 'venue_update';
  if (hasOldValue(item) || containsAny(text, ['start time', 'changed'])) return 'schedule_change';
  if (containsAny(text, ['rain', 'weather', 'jacket'])) return 'weather_alert';
  if (containsAny(text, ['rsvp', 'joined', 'fans'])) return 'rsvp_milestone';
  if (containsAny(text, ['kickoff', 'match'])) return 'match_day_update';
  return containsAny(text, ['now live', 'heating up']) ? 'event_live' : undefined;
}

export function resolveEventActivityKind(item: NotificationItem): EventActivityKind {
  const pipeline = item.metadata?.pipeline_type;
  // A known pipeline settles the kind. What follows is for items whose pipeline type is absent or
  // not in the table.
  if (isKeyOf(KIND_BY_PIPELINE, pipeline)) return KIND_BY_PIPELINE[pipeline];

  const key = readNotificationKey(item.metadata) ?? '';
  if (/^(event|spot)_approved:/.test(key)) return 'event_approved';
  // Tested before the words, so a reminder that mentions a match or the weather stays a reminder.
  if (key.startsWith('match_reminder:') || item.type === 'reminder') return 'reminder';

  const fromWords = kindFromWords(item);
  if (fromWords) return fromWords;
  // The type is the last hint, used when the words say nothing.
  if (item.type === 'owned_event') return 'organizer_update';
  return item.type === 'rsvp_activity' ? 'rsvp_milestone' : 'general_update';
}

/**
 * resolveNotificationDisplayContextLine splits this line again at ` · ` and the name to translate
 * the label, so both places have to use the same separator.
 */
export function contextLineOf(kind: EventActivityKind, eventName: string): string {
  const { label } = eventActivityKindRow(kind);
  return label ? `${label} · ${eventName}` : eventName;
}

/**
 * A live event gets its badge from the kind alone. Reminders and match updates get a countdown
 * only if the start time yields a label for it.
 */
function badgeOf(item: NotificationItem, kind: EventActivityKind): NotificationItem['thumbnailBadge'] {
  if (kind === 'event_live') return 'live';
  const countsDown = kind === 'reminder' || kind === 'match_day_update';
  return countsDown && formatEventReminderCountdownLabel(readEventStartsAtFromNotification(item))
    ? 'countdown'
    : undefined;
}

export function enrichEventActivityNotification(item: NotificationItem): NotificationItem {
  // Other items come back as the same object, so the function can be applied to a mixed list.
  if (!isEventActivityNotification(item)) return item;

  const pipelineType = inferEventActivityPipelineType(item);
  const eventId = item.metadata?.event_id ?? readEventIdFromNotification(item);
  const metadata = {
    ...item.metadata,
    ...(pipelineType && { pipeline_type: pipelineType }),
    ...(eventId ? { event_id: eventId } : null),
  };
  // The kind must be resolved from the new metadata, or the inferred type would have no effect. An
  // `owned_event` without other signs gets `event_organizer_update` and through it the kind
  // `organizer_update`.
  const kind = resolveEventActivityKind({ ...item, metadata });
  const row = eventActivityKindRow(kind);
  const eventName = trimToNull(item.entity?.name);
  // The item's own flag wins, even if it is false, over the default of the kind. The flag raises
  // the priority to `high` below only while the item is unread.
  const isPriority = item.isPriority ?? row.isPriority ?? false;
  return {
    ...item,
    metadata,
    icon: item.icon ?? row.icon,
    contextLine: item.contextLine ?? (eventName ? contextLineOf(kind, eventName) : undefined),
    isPriority,
    thumbnailBadge: item.thumbnailBadge ?? badgeOf(item, kind),
    priority: isPriority && item.readState === 'unread' ? 'high' : item.priority,
  };
}

export function enrichEventActivityNotifications(items: readonly NotificationItem[]): NotificationItem[] {
  return items.map(enrichEventActivityNotification);
}

/**
 * Skipping the membership check still leaves out dismissed items and those that aren't about an
 * event.
 */
export function shouldIncludeInEventsTab(
  item: NotificationItem,
  membership: UserEventMembership,
  { skipMembershipGate = false } = {},
): boolean {
  if (item.status === 'dismissed' || !isEventActivityNotification(item)) return false;
  return skipMembershipGate || isUserEventMember(membership, readEventIdFromNotification(item));
}
