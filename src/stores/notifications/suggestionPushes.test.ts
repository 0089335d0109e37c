import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { defaultNotificationSettings } from '@/domain/notifications/notificationSettings';
import * as pushPermission from '@/services/notifications/pushPermission';

import { deliverIntelligencePushes } from './suggestionPushes';
import { useNotificationSettingsStore } from './useNotificationSettingsStore';

const suggest = (key: string, category = 'holiday_suggestion') =>
  ({
    title: key,
    body: 'Plan ahead',
    metadata: { notification_key: key, intelligence_category: category, deep_link: 'oravine://create' },
  }) as unknown as NotificationItem;

test('pushes each wanted suggestion once, and retries if the permission could not be read', async () => {
  setSignedInUser(ANA_ID);
  device.push.permission = 'granted';
  const settings = { ...defaultNotificationSettings, pushNotifications: true };
  useNotificationSettingsStore.setState({ settings });
  const [easter, tip, carnival] = [suggest('easter'), suggest('tip', 'mode_education'), suggest('carnival')];
  const shown = () => device.push.shown.map(({ title }) => title);

  await deliverIntelligencePushes([easter, tip], []);
  await deliverIntelligencePushes([easter], [easter]);
  expect(device.push.shown).toEqual([
    { title: 'easter', body: 'Plan ahead', data: { deepLink: 'oravine://create' } },
  ]);

  jest.spyOn(pushPermission, 'getPushPermissionState').mockRejectedValueOnce(new Error('busy'));
  await deliverIntelligencePushes([carnival], []);
  expect(shown()).toEqual(['easter']);
  await deliverIntelligencePushes([], [easter, carnival]);
  await deliverIntelligencePushes([], [easter, carnival]);
  expect(shown()).toEqual(['easter', 'carnival']);

  useNotificationSettingsStore.setState({
    settings: { ...settings, quietHoursEnabled: true, quietHoursStartMinutes: 0, quietHoursEndMinutes: 1439 },
  });
  await deliverIntelligencePushes([suggest('diwali')], []);
  expect(shown()).toHaveLength(2);
});
