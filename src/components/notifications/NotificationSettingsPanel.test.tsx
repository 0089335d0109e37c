import { render, screen } from '@testing-library/react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';

import { NotificationSettingsPanel } from './NotificationSettingsPanel';

it.each([
  ['granted', true, true],
  ['granted', false, false],
  ['denied', true, false],
] as const)(
  'with the device’s permission %s and the account’s setting %s, the push switch is %s',
  async (permission, isOn, says) => {
    setSignedInUser(ANA_ID);
    device.push.permission = permission;
    useNotificationSettingsStore.setState(({ settings }) => ({
      settings: { ...settings, pushNotifications: isOn },
      lastRefreshedAt: 1,
    }));
    render(
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <NotificationSettingsPanel visible onClose={jest.fn()} />
      </SafeAreaInsetsContext>,
    );
    const pushSwitch = await screen.findByTestId('notification-setting-pushNotifications');
    expect(pushSwitch.props.accessibilityState).toMatchObject({ checked: says });
  },
);
