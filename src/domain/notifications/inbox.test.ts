import { notification } from '@dev/testing/fixtures/notifications';

import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import type { FollowingActivityItem } from '@/domain/following/activity/activityItem';

import { composeNotificationInboxItems } from './composeInbox';
import { buildFollowingActivityNotificationItems } from './followingActivity';
import { normalizeInboxItems, notificationMemberIds } from './inboxItems';
import { groupNotificationsByTime } from './inboxSections';
import { NO_LOCAL_MARKS } from './localMarks';
import type { NotificationItem } from './notificationItem';

const NOW = new Date(2026, 5, 11, 12).getTime();
const ago = (ms: number) => toIso(NOW - ms);
const uuid = (digit: number) => `00000000-0000-4000-8000-00000000000${digit}`;
const keyed = (key: string, fields: Partial<NotificationItem> = {}) =>
  notification({ createdAt: ago(0), ...fields, metadata: { notification_key: key, ...fields.metadata } });

test('badges earned in the same minute are merged into one card', () => {
  const badges = ['Night Owl', 'First Scene', 'Regular'].map((badge, index) =>
    keyed(`badge_earned:${index}`, { id: uuid(index), body: `You earned ${badge}` }),
  );
  const [card, ...rest] = normalizeInboxItems(badges, NOW);
  expect(rest).toEqual([]);
  expect(card).toMatchObject({
    title: 'New badges',
    body: 'You earned 3 badges.',
    metadata: { badge_batch: true },
  });
  expect(card && notificationMemberIds(card)).toEqual(badges.map(({ id }) => id));
});

test.each([
  ['keeps a welcome that is two weeks old', keyed('welcome_oravine', { createdAt: ago(14 * DAY_MS) }), true],
  ['drops an older welcome', keyed('welcome_oravine', { createdAt: ago(14 * DAY_MS + 1) }), false],
  ['drops a test notification', keyed('event_update:1:seed'), false],
  ['drops a dismissed notification', keyed('event_update:1', { status: 'dismissed' }), false],
])('the inbox %s', (_, item, isKept) => {
  expect(normalizeInboxItems([item], NOW)).toHaveLength(isKept ? 1 : 0);
});

test('the inbox lists invitations first, then other urgent items, unread items, and read items by day', () => {
  const pressing = (hours: number) =>
    keyed(`p${hours}`, { title: `p${hours}`, priority: 'high', createdAt: ago(hours * HOUR_MS) });
  const read = (title: string, createdAt: string) =>
    keyed(title, { title, createdAt, status: 'read', readState: 'read' });
  const midnight = new Date(2026, 5, 11).getTime();
  const sections = groupNotificationsByTime(
    [
      read('last night', toIso(midnight - 1)),
      read('this morning', toIso(midnight)),
      read('a week ago', toIso(new Date(2026, 5, 4).getTime())),
      read('before', toIso(new Date(2026, 5, 4).getTime() - 1)),
      ...[96, 4, 3, 2, 1].map(pressing),
      { ...pressing(5), type: 'invite', priority: 'medium' },
    ],
    NOW,
  );
  expect(sections.map(({ title, data }) => [title, data.map((item) => item.title)])).toEqual([
    ['PRIORITY', ['p5', 'p1', 'p2']],
    ['UNREAD', ['p3', 'p4', 'p96']],
    ['TODAY', ['this morning']],
    ['YESTERDAY', ['last night']],
    ['THIS WEEK', ['a week ago']],
    ['EARLIER', ['before']],
  ]);
});

describe('invitations', () => {
  const invite = { id: uuid(1), eventId: uuid(2), inviterId: uuid(3), eventTitle: 'Gig', createdAt: ago(0) };
  const stored = keyed(`event_invite:${invite.id}`, {
    id: uuid(4),
    type: 'invite',
    status: 'read',
    readState: 'read',
  });
  const settings = { invites: true, pulseAlerts: true };
  const compose = (sources: Partial<Parameters<typeof composeNotificationInboxItems>[0]>) =>
    composeNotificationInboxItems({ stored: [stored], marks: NO_LOCAL_MARKS, settings, ...sources }, NOW);

  test('are listed until they are answered, with the state of their notification', () => {
    expect(compose({ pendingInvites: [invite] })).toMatchObject([
      { id: stored.id, readState: 'read', actorName: 'Someone' },
    ]);
    expect(compose({ pendingInvites: [] })).toEqual([]);
  });

  test('keep their last known state until they are loaded, and stay hidden after they are dismissed', () => {
    expect(compose({})).toMatchObject([{ id: stored.id }]);
    const marks = { readKeys: [], dismissedKeys: [`pending_invite:${invite.id}`] };
    expect(compose({ stored: [], marks, pendingInvites: [invite] })).toEqual([]);
  });
});

test('scenes that a friend posts within a short time are counted on one card, and an action from two sources is shown once', () => {
  const scene = (id: string, minutesAgo: number, targetName: string): FollowingActivityItem => ({
    id,
    clipId: id,
    createdAt: ago(minutesAgo * MINUTE_MS),
    targetName,
    actorUserId: uuid(5),
    actorName: 'Ana',
    action: 'posted',
    sourceActivityType: 'story',
    targetType: 'event',
    timeAgo: '',
  });
  const rsvp: FollowingActivityItem = {
    ...scene('rsvp', 5, 'Gig'),
    clipId: undefined,
    action: 'going',
    sourceActivityType: undefined,
  };
  const activities = [
    scene('a', 1, 'Gig'),
    scene('b', 30, 'Gig'),
    scene('c', 40, 'Bar'),
    scene('d', 90, 'Bar'),
    scene('e', 180, 'Posted a Scene'),
    rsvp,
  ];
  const items = composeNotificationInboxItems(
    {
      stored: [],
      marks: { readKeys: [], dismissedKeys: ['following_feed:activity:d'] },
      settings: { invites: true, pulseAlerts: true },
      followingActivity: buildFollowingActivityNotificationItems(activities, []),
      eventActivity: [
        keyed('event_activity:rsvp', { id: 'event_feed:activity:rsvp', title: 'Ana joined Gig' }),
      ],
    },
    NOW,
  );
  expect(items.map(({ title, body }) => [title, body])).toEqual([
    ['Ana joined Gig', ''],
    ['Ana posted 3 scenes', ''],
    ['Ana posted a highlight', ''],
  ]);
});
