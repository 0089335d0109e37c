import { readdirSync, readFileSync } from 'node:fs';

import { fromDbNotificationType, resolvePipelineNotificationType } from './notificationTypes';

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

test('the app knows every pipeline that the database uses', () => {
  const folder = 'supabase/migrations';
  const sql = readdirSync(folder).map((file) => readFileSync(`${folder}/${file}`, 'utf8'));
  const values = [...sql.join('\n').matchAll(/pipeline_type['"][,:]\s*(case[^)]+|['"]\w+['"])/g)];
  const named = values.flatMap(([, value = '']) =>
    [...value.matchAll(/(?:^|then |else )['"](\w+)/g)].map(([, name]) => name),
  );
  expect(named).toEqual(expect.arrayContaining(['new_follower', 'badge_earned', 'event_venue_update']));
  expect(named.filter((pipeline_type) => !resolvePipelineNotificationType({ pipeline_type }))).toEqual([]);
});
