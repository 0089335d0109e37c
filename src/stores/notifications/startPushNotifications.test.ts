import { device } from '@dev/testing/device';

import { startPushNotifications } from './startPushNotifications';

const EVENT_ID = '0a0a0a0a-0000-4000-8000-00000000000a';

test('a tapped push opens its target only once, and never opens a tab on top of another tab', () => {
  const router = { push: jest.fn(), navigate: jest.fn(), dismissTo: jest.fn(), canDismiss: jest.fn() };
  const stop = startPushNotifications(router as never);
  const tap = (key: string, data: Record<string, unknown>) =>
    device.push.tapListeners.forEach((listener) => listener({ key, data }));

  tap('1', { deep_link: `oravine://event/${EVENT_ID}` });
  tap('1', { deep_link: `oravine://event/${EVENT_ID}` });
  expect(router.push.mock.calls).toEqual([[{ pathname: '/event/[id]', params: { id: EVENT_ID } }]]);
  router.canDismiss.mockReturnValue(true);
  tap('2', { deep_link: 'oravine://search?q=salsa' });
  expect(router.dismissTo.mock.calls).toEqual([['/(tabs)']]);
  router.canDismiss.mockReturnValue(false);
  tap('3', { deepLink: ' ' });
  expect(router.navigate.mock.calls).toEqual([['/(tabs)/notifications']]);

  stop();
  tap('4', {});
  expect(router.navigate).toHaveBeenCalledTimes(1);
});
