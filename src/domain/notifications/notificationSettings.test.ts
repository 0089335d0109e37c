/*
 * Tests which stored settings are accepted from the account, and when quiet hours apply, including
 * the minutes at both ends and ranges that cross midnight.
 */
import {
  defaultNotificationSettings,
  isNotificationQuietHoursActive,
  mergeCloudNotificationSettings,
} from './notificationSettings';

test('only valid settings are read from the account, and never the push switch, which is stored separately', () => {
  const merge = (cloud: unknown) => mergeCloudNotificationSettings(cloud, defaultNotificationSettings);

  // 1440 is one past the last minute of a day, so it is dropped while the valid 'followers' beside
  // it is kept.
  expect(merge({ pushNotifications: true, followers: false, quietHoursStartMinutes: 1440 })).toEqual({
    ...defaultNotificationSettings,
    followers: false,
  });
  // 'toString' is here because it is an inherited name, not a setting.
  for (const useless of [
    null,
    [],
    {},
    { quietHoursStartMinutes: 12.5 },
    { followers: 'false' },
    { toString: true },
  ])
    expect(merge(useless)).toBeNull();
});

test.each([
  [22, 8, '23:30', true],
  [22, 8, '07:59', true],
  [22, 8, '08:00', false],
  [22, 8, '21:59', false],
  [1, 5, '01:00', true],
  [1, 5, '05:00', false],
  [8, 8, '08:00', false],
])('with quiet hours from %i to %i o’clock, %s is quiet: %s', (start, end, time, quiet) => {
  const settings = {
    ...defaultNotificationSettings,
    quietHoursEnabled: true,
    quietHoursStartMinutes: start * 60,
    quietHoursEndMinutes: end * 60,
  };
  // Without an offset this is parsed as local time, matching the time zone that the code uses.
  const now = new Date(`2026-05-01T${time}:00`);
  expect(isNotificationQuietHoursActive(settings, now)).toBe(quiet);
  expect(isNotificationQuietHoursActive({ ...settings, quietHoursEnabled: false }, now)).toBe(false);
});
