import { render, screen } from '@testing-library/react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { device } from '@dev/testing/device';

import { PushPermissionPrompt } from './PushPermissionPrompt';

it.each([
  ['ios', 'undetermined', 'Enable notifications'],
  ['ios', 'denied', 'Open Settings'],
  ['web', 'undetermined', undefined],
] as const)(
  'on %s with the permission %s, the label of the button is %s (undefined without a button)',
  (platform, permissionState, label) => {
    jest.replaceProperty(device, 'platform', platform);
    render(
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <PushPermissionPrompt
          visible
          permissionState={permissionState}
          onEnable={jest.fn()}
          onDismiss={jest.fn()}
        />
      </SafeAreaInsetsContext>,
    );

    expect(screen.queryByTestId('push-permission-enable')?.props.accessibilityLabel).toBe(label);
  },
);
