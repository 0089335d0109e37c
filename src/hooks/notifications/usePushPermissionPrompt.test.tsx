import { act, renderHook } from '@testing-library/react-native';

import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { openAppSettings } from '@/platform/app/appSettings';
import {
  askForNotificationPermission,
  readNotificationPermission,
} from '@/platform/notifications/pushNotifications';

import { usePushPermissionPrompt } from './usePushPermissionPrompt';

jest.mock('@/platform/notifications/pushNotifications');
jest.mock('@/platform/app/appSettings');

async function answerCard(permission: string, systemDialog: () => Promise<string>) {
  setSignedInUser(ANA_ID);
  jest.mocked(readNotificationPermission).mockResolvedValue(permission);
  jest.mocked(askForNotificationPermission).mockImplementation(systemDialog);
  const onEnabled = jest.fn();
  const { result } = renderHook(usePushPermissionPrompt);

  await act(() => result.current.promptIfNeeded(onEnabled));
  expect(result.current.visible).toBe(true);
  await act(() => result.current.handleEnable());
  expect(result.current.visible).toBe(false);
  return onEnabled;
}

it('completes once the system dialog is accepted', async () => {
  expect(await answerCard('undetermined', async () => 'granted')).toHaveBeenCalledTimes(1);
});

it('leads to the settings after an earlier refusal', async () => {
  expect(await answerCard('denied', async () => 'granted')).not.toHaveBeenCalled();
  expect(openAppSettings).toHaveBeenCalled();
});

it('drops an answer that arrives after the account changed', async () => {
  const onEnabled = await answerCard('undetermined', async () => {
    setSignedInUser(BEN_ID);
    return 'granted';
  });
  expect(onEnabled).not.toHaveBeenCalled();
});
