import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';

import { device } from '@dev/testing/device';

import { startPushNotifications } from './startPushNotifications';

const id = (letter: string) => `0a0a0a0a-0000-4000-8000-00000000000${letter}`;

test('a tapped push opens its page once, and leaves one way back from it', () => {
  const page = renderRouter({
    _layout: () => <Stack />,
    '(tabs)/_layout': () => <Tabs />,
    '(tabs)/index': () => null,
    '(tabs)/notifications': () => null,
    'event/[id]': () => null,
    'thread/[id]': () => null,
  });
  const stop = startPushNotifications(router);
  let taps = 0;
  function tap(data: Record<string, unknown>, key = String((taps += 1))) {
    act(() => device.push.tapListeners.forEach((listener) => listener({ key, data })));
    return page.getPathname();
  }
  const goBack = () => {
    act(() => router.back());
    return page.getPathname();
  };

  expect(tap({ deep_link: `oravine://event/${id('a')}` }, 'event')).toBe(`/event/${id('a')}`);
  expect(tap({ deep_link: `oravine://messages/${id('b')}` })).toBe(`/thread/${id('b')}`);
  // Two more messages have come into the open chat, and then one into another chat.
  expect(tap({ deep_link: `oravine://messages/${id('b')}` })).toBe(`/thread/${id('b')}`);
  expect(tap({ deep_link: `oravine://messages/${id('b')}` })).toBe(`/thread/${id('b')}`);
  expect(tap({ deep_link: `oravine://messages/${id('c')}` })).toBe(`/thread/${id('c')}`);
  // The system may report a tap several times.
  expect(tap({ deep_link: `oravine://event/${id('a')}` }, 'event')).toBe(`/thread/${id('c')}`);
  expect(goBack()).toBe(`/thread/${id('b')}`);
  expect(goBack()).toBe(`/event/${id('a')}`);

  // A tab never opens on top of another tab.
  expect(tap({ deep_link: 'oravine://search?q=salsa' })).toBe('/');
  expect(router.canDismiss()).toBe(false);
  expect(tap({ deepLink: ' ' })).toBe('/notifications');

  stop();
  expect(tap({ deep_link: `oravine://event/${id('a')}` })).toBe('/notifications');
});
