/*
 * Tests the path from a raw notification to its buttons and its destination. An item goes through
 * remapNotificationItemCopy and then the pipeline, and the item that comes out is handed to
 * resolveNotificationDestination, so a case covers the three steps together.
 */
import { notification } from '@dev/testing/fixtures/notifications';

import { remapNotificationItemCopy } from './notificationCopy';
import { resolveNotificationDestination } from './notificationDestinations';
import type { NotificationItem } from './notificationItem';
import { applyNotificationPipeline } from './notificationPipeline';

/**
 * Two different UUIDs show which id was used. The invitation has ID as its event and OTHER in its
 * key, and must open the event.
 */
const ID = '0b1c261f-b3a6-4a06-a853-b269f0eb4409';
const OTHER = '9096aa46-f585-4874-8ace-4927258c6438';

/**
 * "as const" keeps the type as the literal 'event', which the entity type requires.
 */
const event = { type: 'event', id: ID } as const;

// A row holds a name, the fields to set on the fixture, the expected button ids in order and the
// expected destination. The message with the key 'dm_message:old' passes route validation, since
// only the prefix is checked there, but must open a new message to the user. The approval has no
// event id, so it stays in the list without buttons and its destination is null.
test.each<[string, Partial<NotificationItem>, string[], object | null]>([
  [
    'a message',
    { type: 'dm_message', metadata: { notification_key: `dm_message:${ID}` } },
    ['open-deep-link'],
    { kind: 'messages', conversationId: ID },
  ],
  [
    'a message without a conversation',
    {
      type: 'dm_message',
      entity: { type: 'user', id: OTHER },
      metadata: { notification_key: 'dm_message:old' },
    },
    ['open-dm-sender'],
    { kind: 'new_message', userId: OTHER },
  ],
  [
    'a comment',
    {
      type: 'following_activity',
      metadata: { notification_key: 'comment_reply:1', content_id: ID, content_type: 'event' },
    },
    [],
    { kind: 'event_comments', eventId: ID },
  ],
  [
    'a comment on a scene',
    {
      type: 'following_activity',
      actorUserId: OTHER,
      metadata: {
        notification_key: `comment_on_content:${ID}`,
        content_id: ID,
        content_type: 'pulse_clip',
        deep_link: `oravine://scene/${ID}`,
      },
    },
    ['open-deep-link'],
    { kind: 'scene_comments', clipId: ID },
  ],
  [
    'an invitation',
    { type: 'invite', entity: event, metadata: { notification_key: `event_invite:${OTHER}` } },
    ['invite-going', 'invite-maybe', 'invite-view'],
    { kind: 'event', eventId: ID },
  ],
  ['a reminder', { type: 'reminder', entity: event }, ['open-deep-link'], { kind: 'event', eventId: ID }],
  [
    'a clip of a live session',
    { type: 'go_live_clip_added', metadata: { notification_key: `go_live_clip_added:${ID}` } },
    ['view-live'],
    { kind: 'live', liveSessionId: ID },
  ],
  ['an approval without its event', { type: 'saved_event', title: 'Event approved' }, [], null],
  [
    'an invitation to a crew',
    { metadata: { notification_key: `crew_invite:${ID}` } },
    ['open-crew-invite'],
    { kind: 'path', path: '/inbox/crews' },
  ],
  [
    'the welcome',
    { metadata: { notification_key: 'welcome_oravine' } },
    ['open-deep-link'],
    { kind: 'home' },
  ],
])('%s has the expected buttons and destination', (_, fields, actionIds, destination) => {
  // The pipeline returns a list, and none of these cases is dismissed or held back, so its first
  // entry is the item under test.
  const [item] = applyNotificationPipeline([remapNotificationItemCopy(notification(fields))]).items;
  // Items without buttons may have undefined actions, which are compared as an empty list.
  expect(item?.actions?.map(({ id }) => id) ?? []).toEqual(actionIds);
  expect(item && resolveNotificationDestination(item)).toEqual(destination);
});

test('dismissed notifications, and roundups that editors hold back, are counted but not shown', () => {
  // This item is not dismissed, so its removal has to come from the campaign and the list id.
  const held = notification({ metadata: { campaign: 'curated_roundup', curated_list_id: OTHER } });
  const { items, stats } = applyNotificationPipeline([held, notification({ status: 'dismissed' })]);
  expect(items).toEqual([]);
  // dbRows counts the input before anything is removed, so it stays 2 although nothing is
  // rendered, and both removals appear under their own reason.
  expect(stats).toMatchObject({
    dbRows: 2,
    renderedItems: 0,
    rejectedByReason: { editorial_hold: 1, dismissed: 1 },
  });
});
