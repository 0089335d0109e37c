import { device } from '@dev/testing/device';

import { startPushNotifications } from './startPushNotifications';

const EVENT_ID = '0a0a0a0a-0000-4000-8000-00000000000a';

test('a tapped push opens what it is about, once, and else the notifications', () => {
  const push = jest.fn();
  const stop = startPushNotifications({ push } as never);
  const tap = (key: string, data: Record<string, unknown>) =>
    device.push.tapListeners.forEach((listener) => listener({ key, data }));

  tap('1', { deep_link: `oravine://event/${EVENT_ID}` });
  tap('1', { deep_link: `oravine://event/${EVENT_ID}` });
  tap('2', { deepLink: ' ' });
  expect(push.mock.calls).toEqual([
    [{ pathname: '/event/[id]', params: { id: EVENT_ID } }],
    ['/(tabs)/notifications'],
  ]);

  stop();
  tap('3', {});
  expect(push).toHaveBeenCalledTimes(2);
});
