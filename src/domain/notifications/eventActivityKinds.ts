import type { TranslationKey } from '@i18n/translationKey';

type EventActivityKindRow = {
  icon: string;
  /** Activities with the same time are sorted by this. The highest comes first. */
  weight: number;
  isPriority?: true;
  /** The English text before the event's name. Without it, only the name is shown. */
  label?: string;
  contextKey?: TranslationKey;
};

const EVENT_ACTIVITY_KINDS = {
  organizer_update: {
    icon: '📣',
    weight: 2,
    label: 'Organizer update',
    contextKey: 'notifications.activity.contextLine.organizerUpdate',
  },
  event_chat: {
    icon: '💬',
    weight: 2,
    label: 'Event chat',
    contextKey: 'notifications.activity.contextLine.eventChat',
  },
  venue_update: {
    icon: '📍',
    weight: 2,
    label: 'Venue update',
    contextKey: 'notifications.activity.contextLine.venueUpdate',
  },
  rsvp_milestone: {
    icon: '👥',
    weight: 1,
    label: 'RSVP activity',
    contextKey: 'notifications.activity.contextLine.rsvpMilestone',
  },
  schedule_change: {
    icon: '🕒',
    weight: 5,
    isPriority: true,
    label: 'Schedule change',
    contextKey: 'notifications.activity.contextLine.scheduleChange',
  },
  capacity_alert: {
    icon: '🚪',
    weight: 6,
    isPriority: true,
    label: 'Capacity alert',
    contextKey: 'notifications.activity.contextLine.capacityAlert',
  },
  logistics_update: {
    icon: '🎒',
    weight: 1,
    label: 'Logistics',
    contextKey: 'notifications.activity.contextLine.logisticsUpdate',
  },
  weather_alert: {
    icon: '🌧\ufe0f',
    weight: 5,
    isPriority: true,
    label: 'Weather alert',
    contextKey: 'notifications.activity.contextLine.weatherAlert',
  },
  match_day_update: {
    icon: '⚽',
    weight: 4,
    isPriority: true,
    label: 'Match day',
    contextKey: 'notifications.activity.contextLine.matchDay',
  },
  reminder: {
    icon: '⏰',
    weight: 4,
    isPriority: true,
    label: 'Reminder',
    contextKey: 'notifications.activity.contextLine.reminder',
  },
  event_live: { icon: '🔥', weight: 3 },
  event_approved: { icon: '✅', weight: 1 },
  general_update: { icon: '⚡', weight: 0 },
} as const satisfies Record<string, EventActivityKindRow>;

export type EventActivityKind = keyof typeof EVENT_ACTIVITY_KINDS;

export function findActivityLineKey(label: string): TranslationKey | undefined {
  const kinds: EventActivityKindRow[] = Object.values(EVENT_ACTIVITY_KINDS);
  return kinds.find((kind) => kind.label === label)?.contextKey;
}

export function eventActivityKindRow(kind: EventActivityKind): EventActivityKindRow {
  return EVENT_ACTIVITY_KINDS[kind];
}
