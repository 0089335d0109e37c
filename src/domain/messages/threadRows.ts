/*
 * Works out what each message in a thread shows around its text: time, avatar, sender's name, read
 * mark and the start of a new day. `arrangeThreadRows` decides this by comparing a message with
 * its direct neighbours, so the list must be sorted before the call. `formatMessageDateDivider`
 * supplies the text for a row that starts a day.
 */
import { resolveFormatterLocale } from '@/core/format/dateText';
import { calendarDaysFrom, getCalendarDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { getDateTimeFormat } from '@/core/time/formatters';

import type { Conversation } from './conversation';
import type { DmMessage } from './dmMessage';
import { readWatermarkMicros } from './readWatermark';

const PAUSE_MS = 2 * MINUTE_MS;

export type ThreadRow = {
  message: DmMessage;
  isMe: boolean;
  isRead: boolean;
  showTimestamp: boolean;
  showAvatar: boolean;
  showName: boolean;
  startsDay: boolean;
};

/**
 * Milliseconds are enough for pauses and days. Read marks are compared in microseconds instead.
 */
const timeOf = ({ timestamp }: DmMessage) => Date.parse(timestamp);

/** Expects the oldest message first. */
export function arrangeThreadRows(
  messages: readonly DmMessage[],
  conversation: Pick<Conversation, 'type' | 'otherLastReadTimestamp'> | null,
  viewerId: string | null,
): ThreadRow[] {
  const isGroup = conversation?.type === 'group';
  // Null for a group, so none of its messages is marked as read.
  const readThrough = isGroup ? null : readWatermarkMicros(conversation?.otherLastReadTimestamp);

  return messages.map((message, index) => {
    const older = messages[index - 1];
    const newer = messages[index + 1];
    const isMe = message.sender.id === viewerId;
    // Also true for the last message, because a missing neighbour has no sender id.
    const endsRun = newer?.sender.id !== message.sender.id;
    const startsDay = !older || getCalendarDayKey(timeOf(older)) !== getCalendarDayKey(timeOf(message));
    // An unreadable message time becomes Infinity and a missing read time -Infinity, so in either
    // case the message stays unread. In a group, the name is repeated after a change of day even
    // if the sender is the same.
    return {
      message,
      isMe,
      isRead:
        isMe &&
        message.status === 'sent' &&
        (readWatermarkMicros(message.timestamp) ?? Infinity) <= (readThrough ?? -Infinity),
      showTimestamp: endsRun || timeOf(newer) - timeOf(message) > PAUSE_MS,
      showAvatar: !isMe && endsRun,
      showName: isGroup && !isMe && (startsDay || older?.sender.id !== message.sender.id),
      startsDay,
    };
  });
}

export function formatMessageDateDivider(
  timestamp: string,
  labels: { today: string; yesterday: string },
  language: string,
  now = currentTime(),
): string {
  const time = Date.parse(timestamp);
  // Counts calendar days, not spans of 24 hours: 23:00 last night is -1 even at one in the
  // morning. Days after today get the date.
  const daysAway = calendarDaysFrom(now, time);
  if (daysAway === 0) return labels.today;
  if (daysAway === -1) return labels.yesterday;
  const date = { weekday: 'long', month: 'short', day: 'numeric' } as const;
  return getDateTimeFormat(resolveFormatterLocale(language), date).format(time);
}
