import { device } from '@dev/testing/device';

import { useAlertQueue } from './alertQueue';
import { showAppAlert } from './alerts';

/** Like the system's dialog. Android's shows only one alert at a time, and none while the app is in the background. */
const mockDialog: { title?: string; onDismiss?: () => void } = {};
const mockPlatform = { OS: 'android' };

jest.mock('react-native', () => ({
  get Platform() {
    return mockPlatform;
  },
  Alert: {
    alert(title: string, _message: string, _buttons: object[], options?: { onDismiss: () => void }) {
      if (mockPlatform.OS === 'android' && globalThis.fakeDevice?.appState !== 'active') return;
      mockDialog.onDismiss?.();
      Object.assign(mockDialog, { title, onDismiss: options?.onDismiss });
    },
  },
}));

test('no alert is lost on Android', () => {
  device.setAppState('background');
  showAppAlert('while away');
  device.setAppState('active');
  showAppAlert('unanswered');
  showAppAlert('next');

  const drawn = useAlertQueue.getState().alerts.map(({ title }) => title);
  expect([mockDialog.title, ...drawn]).toEqual(['next', 'while away', 'unanswered']);
});

test('an iPhone shows no system dialog for an alert from the background, because it would cover the app lock', () => {
  mockPlatform.OS = 'ios';
  device.setAppState('background');
  showAppAlert('from the background');
  expect(mockDialog.title).not.toBe('from the background');
  expect(useAlertQueue.getState().alerts.at(-1)).toMatchObject({ title: 'from the background' });
});
