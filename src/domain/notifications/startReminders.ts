import { t, translatorFor } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { readRecord, readString } from '@/core/values/read';
import { STARTING_SOON_MAX_MS } from '@/domain/events/time/eventTimeStatus';
import { localizeMatchup } from '@/domain/worldCup/tournament/localizedTeamNames';

import type { NotificationItem, NotificationMetadata } from './notificationItem';
import { readNotificationKey } from './notificationMetadata';
import { resolveNotificationSemanticType } from './notificationSemantics';

export const EVENT_REMINDER_STALE_WITHOUT_TIMING_MS = 6 * HOUR_MS;

type Phrase = { key: TranslationKey; count?: number };

const inEnglish = translatorFor('en');

export function isEventStartReminderNotification(item: NotificationItem): boolean {
  return (
    item.type === 'reminder' ||
    item.type === 'team_match_soon' ||
    resolveNotificationSemanticType(item) === 'event_starting_soon' ||
    (readNotificationKey(item.metadata)?.startsWith('match_reminder:') ?? false)
  );
}

export function readEventStartsAtFromNotification({ metadata }: NotificationItem): string | undefined {
  const startsAt = readString(metadata?.event_starts_at);
  return startsAt && parseInstant(startsAt) !== null ? startsAt : undefined;
}

function timeUntil(startsAt: string | null | undefined, now: number): number | null {
  const start = startsAt ? parseInstant(startsAt) : null;
  return start === null ? null : start - now;
}

/** Rounds the remaining time in the same way for the text and the badge. 23 hours or more count as 24 hours. */
function measureWait(remaining: number) {
  const minutes = Math.max(1, Math.round(remaining / MINUTE_MS));
  return { minutes, hours: minutes < 23 * 60 ? Math.round(minutes / 60) : 24 };
}

export function formatEventReminderCountdownLabel(
  startsAt: string | null | undefined,
  now = currentTime(),
): string | null {
  const remaining = timeUntil(startsAt, now);
  if (remaining === null || remaining <= 0) return null;

  const { minutes, hours } = measureWait(remaining);
  if (minutes < 60) return t('notifications.countdown.minutes', { count: minutes });
  if (hours < 24) return t('notifications.countdown.hours', { count: hours });
  return t('notifications.countdown.days', { count: Math.ceil(remaining / DAY_MS) });
}

function describeStart(startsAt: string | null | undefined, now: number): Phrase {
  const remaining = timeUntil(startsAt, now);
  if (remaining === null) return { key: 'notifications.reminder.soon' };
  if (remaining <= 0) return { key: 'notifications.reminder.started' };

  const { minutes, hours } = measureWait(remaining);
  return minutes < 60
    ? { key: 'notifications.reminder.inMinutes', count: minutes }
    : { key: 'notifications.reminder.inHours', count: hours };
}

function titleKeyOf(startsAt: string | null | undefined, now: number) {
  const remaining = timeUntil(startsAt, now) ?? 0;
  const isSoon = remaining > 0 && remaining <= STARTING_SOON_MAX_MS;
  return isSoon ? 'notifications.reminder.startingSoon' : 'notifications.reminder.title';
}

export function formatEventReminderBody(
  name: string,
  startsAt: string | null | undefined,
  now = currentTime(),
): string {
  const { key, count } = describeStart(startsAt, now);
  return inEnglish(key, { name, count });
}

export function resolveEventReminderTitle(startsAt: string | null | undefined, now = currentTime()): string {
  return inEnglish(titleKeyOf(startsAt, now));
}

export function isStaleEventStartReminder(
  item: NotificationItem,
  now = currentTime(),
  startsAt = readEventStartsAtFromNotification(item),
): boolean {
  if (!isEventStartReminderNotification(item)) return false;
  const remaining = timeUntil(startsAt, now);
  if (remaining !== null) return remaining <= 0;
  const createdAt = parseInstant(item.createdAt);
  return createdAt === null || now - createdAt > EVENT_REMINDER_STALE_WITHOUT_TIMING_MS;
}

export function filterStaleEventReminderNotifications(
  items: readonly NotificationItem[],
  now = currentTime(),
): NotificationItem[] {
  return items.filter((item) => !isStaleEventStartReminder(item, now));
}

function readMatchup({ metadata }: NotificationItem): string | null {
  const { home, away } = readRecord(metadata?.i18n_params);
  const [homeTeam, awayTeam] = [readString(home), readString(away)];
  return homeTeam && awayTeam
    ? localizeMatchup({ homeTeam, awayTeam, matchupLabel: `${homeTeam} vs. ${awayTeam}` })
    : null;
}

export function refreshEventStartReminderNotification(
  item: NotificationItem,
  eventStartsAt: string | null | undefined,
  now = currentTime(),
): NotificationItem {
  if (!isEventStartReminderNotification(item)) return item;

  const metadata: NotificationMetadata = {
    ...item.metadata,
    ...(eventStartsAt && { event_starts_at: eventStartsAt }),
  };
  if (!eventStartsAt || isStaleEventStartReminder(item, now, eventStartsAt)) return { ...item, metadata };

  const name =
    readMatchup(item) ??
    trimToNull(item.entity?.name) ??
    trimToNull(/^(.*?)\s+starts in about\b/is.exec(item.body.trim())?.[1]) ??
    trimToNull(metadata.event_title) ??
    t('notifications.reminder.unnamedEvent');
  const { key, count } = describeStart(eventStartsAt, now);
  return {
    ...item,
    title: resolveEventReminderTitle(eventStartsAt, now),
    body: formatEventReminderBody(name, eventStartsAt, now),
    thumbnailBadge: formatEventReminderCountdownLabel(eventStartsAt, now) ? 'countdown' : undefined,
    metadata: {
      ...metadata,
      i18n_title_key: titleKeyOf(eventStartsAt, now),
      i18n_body_key: key,
      i18n_params: { name, count },
    },
  };
}

export function resolveNotificationCountdownBadgeLabel(
  item: NotificationItem,
  now = currentTime(),
): string | null {
  return item.thumbnailBadge === 'countdown'
    ? formatEventReminderCountdownLabel(readEventStartsAtFromNotification(item), now)
    : null;
}
