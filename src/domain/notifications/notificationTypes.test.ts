import { fromDbNotificationType } from './notificationTypes';

test.each([
  ['system', { pipeline_type: 'profile_like', notification_key: 'dm_message:1' }, 'following_activity'],
  ['nearby_spot', { pipeline_type: 'constructor', notification_key: ' event_invite:1 ' }, 'invite'],
  ['system', { notification_key: 'major_event_announcement' }, 'major_event_announcement'],
  ['system', { notification_key: 'major_event_announcements' }, 'system'],
  ['match_reminder', { notification_key: ' ' }, 'reminder'],
  ['unknown', undefined, 'system'],
])('a row of type %s with %j is shown as %s', (dbType, metadata, type) => {
  expect(fromDbNotificationType(dbType, metadata)).toBe(type);
});
