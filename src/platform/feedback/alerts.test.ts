import { device } from '@dev/testing/device';

import { useAlertQueue } from './alertQueue';
import { showAppAlert } from './alerts';

/** Like Android's dialog: shows only one alert at a time, and none while the app is in the background. */
const mockDialog: { title?: string; onDismiss?: () => void } = {};

jest.mock('react-native', () => ({
  Platform: { OS: 'android' },
  Alert: {
    alert(title: string, _message: string, _buttons: object[], options?: { onDismiss: () => void }) {
      if (globalThis.fakeDevice?.appState !== 'active') return;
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
