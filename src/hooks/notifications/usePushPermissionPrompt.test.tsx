import { act, renderHook } from '@testing-library/react-native';

import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { openAppSettings } from '@/platform/app/appSettings';
import { registerPushToken } from '@/services/notifications/pushDevice';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';

import { usePushPermissionPrompt } from './usePushPermissionPrompt';

jest.mock('@/services/notifications/pushDevice');
jest.mock('@/platform/app/appSettings');

async function answerCard(
  permission: string,
  answerDialog = () => 'granted',
  token: string | null = 'token',
) {
  setSignedInUser(ANA_ID);
  Object.assign(device.push, { permission, answerDialog });
  jest.mocked(registerPushToken).mockResolvedValue(token);
  const onEnabled = jest.fn();
  const { result } = renderHook(usePushPermissionPrompt);

  await act(() => result.current.promptIfNeeded(onEnabled));
  expect(result.current.visible).toBe(true);
  await act(() => result.current.handleEnable());
  return { isVisible: result.current.visible, completions: onEnabled.mock.calls.length };
}

it('the prompt closes when the device is registered, and pushes are switched on', async () => {
  expect(await answerCard('undetermined')).toEqual({ isVisible: false, completions: 1 });
  expect(useNotificationSettingsStore.getState().settings.pushNotifications).toBe(true);
});

it('the prompt stays open for a retry if the device cannot be registered', async () => {
  expect(await answerCard('undetermined', undefined, null)).toEqual({ isVisible: true, completions: 0 });
});

it('the prompt opens the system settings after an earlier refusal', async () => {
  expect(await answerCard('denied')).toEqual({ isVisible: false, completions: 0 });
  expect(openAppSettings).toHaveBeenCalled();
});

it('the prompt ignores the system’s answer if the account has changed', async () => {
  const switchAccount = () => {
    setSignedInUser(BEN_ID);
    return 'granted';
  };
  expect(await answerCard('undetermined', switchAccount)).toEqual({ isVisible: false, completions: 0 });
});
