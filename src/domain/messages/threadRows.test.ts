/*
 * Tests how a thread is divided into rows, what the line between two days says, and how a shared
 * event's start is written. One list of messages is arranged twice, as a direct chat and as a
 * group, because names and read marks depend on that. The expected arrays have one entry per
 * message, in order.
 */
import type { DmMessage } from './dmMessage';
import { formatSharedEventTime } from './sharedEventTime';
import { arrangeThreadRows, formatMessageDateDivider } from './threadRows';

const write = (senderId: string, timestamp: string, status: DmMessage['status'] = 'sent'): DmMessage => ({
  id: `${senderId}:${timestamp}`,
  conversationId: 'chat',
  sender: { id: senderId, name: senderId, avatar: '' },
  type: 'text',
  content: { text: 'Hi' },
  status,
  timestamp,
});

/**
 * Half a second after the message of 10:02:00, so that one counts as read and the one of
 * 10:04:00.001 doesn't.
 */
const direct = { type: 'direct', otherLastReadTimestamp: '2026-05-02T10:02:00.5Z' } as const;
const messages = [
  write('ben', '2026-05-01T10:00:00Z'),
  write('me', '2026-05-02T10:00:00Z'),
  write('me', '2026-05-02T10:02:00Z'),
  write('me', '2026-05-02T10:04:00.001Z'),
  write('ben', '2026-05-02T10:05:00Z'),
  write('ben', '2026-05-02T10:05:01Z'),
];
const pick = <Key extends string>(rows: Record<Key, boolean>[], key: Key) => rows.map((row) => row[key]);

test('consecutive messages have one common date, time, avatar and name, and only a direct chat shows which ones were read', () => {
  const rows = arrangeThreadRows(messages, direct, 'me');
  // The second message is exactly two minutes before the third, so it shows no time. The third is
  // two minutes and one millisecond before the fourth, so it does.
  expect(pick(rows, 'showTimestamp')).toEqual([true, false, true, true, false, true]);
  expect(pick(rows, 'showAvatar')).toEqual([true, false, false, false, false, true]);
  expect(pick(rows, 'startsDay')).toEqual([true, true, false, false, false, false]);
  expect(pick(rows, 'isRead')).toEqual([false, true, true, false, false, false]);
  expect(pick(rows, 'showName')).not.toContain(true);

  const inGroup = arrangeThreadRows(messages, { ...direct, type: 'group' }, 'me');
  // The name appears on the first message of each run by someone else, and never on the viewer's
  // own.
  expect(pick(inGroup, 'showName')).toEqual([true, false, false, false, true, false]);
  expect(pick(inGroup, 'isRead')).not.toContain(true);
});

test('the line above a day’s messages says "Today", "Yesterday" or the date, also across the end of a month', () => {
  const labels = { today: 'Today', yesterday: 'Yesterday' };
  // Months count from 0, so this is noon on March 1, and the day before is February 28.
  const now = new Date(2026, 2, 1, 12).getTime();
  const nameOf = (...day: [number, number]) =>
    formatMessageDateDivider(new Date(2026, ...day, 23).toISOString(), labels, 'en', now);
  expect([nameOf(2, 1), nameOf(1, 28), nameOf(1, 24)]).toEqual(['Today', 'Yesterday', 'Tuesday, Feb 24']);
});

test('a shared event’s start is in the venue’s time zone', () => {
  // The result doesn't depend on the time zone of the device running the test: 19:05 is kept as
  // written.
  expect(formatSharedEventTime('2026-06-11T19:05:00-05:00', 'en')).toBe('Thu, Jun 11, 7:05 PM');
  expect(formatSharedEventTime('2026-06-11T19:05:00-05:00', 'fr')).toContain('19:05');
  expect(formatSharedEventTime(undefined, 'en')).toBe('');
});
