import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';

import { BottomSheet } from '@design/overlays/BottomSheet';
import { Text } from '@design/text/Text';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { OneTimeContextualTip } from '@/components/tour/OneTimeContextualTip';
import { restartWithUpdate } from '@/platform/app/appUpdates';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { ActionMenuHost } from './ActionMenuHost';
import { AppToast } from './AppToast';
import { UpdateReadyBanner } from './UpdateReadyBanner';

jest.mock('@/platform/app/appUpdates', () => ({
  useIsUpdateReady: () => true,
  restartWithUpdate: jest.fn(),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a toast that replaces another toast is shown for its full time', async () => {
  render(<AppToast />);
  act(() => showToast('Saved'));
  await pass(1000);
  act(() => showToast('Copied'));

  await pass(1300);
  expect(screen.getByText('Copied')).toBeTruthy();
  await pass(100);
  expect(screen.queryByTestId('app-toast')).toBeNull();
});

test('a long toast stays until it can be read', async () => {
  render(<AppToast />);
  const refusal = 'You’ve done this very often. You can do it again from Dec 31 · 9:40 PM.';
  act(() => showToast(refusal));
  await pass(3500);
  expect(screen.getByText(refusal)).toBeTruthy();
  await pass(500);
  expect(screen.queryByTestId('app-toast')).toBeNull();
});

test('a toast is shown above an open sheet, and stays when the sheet closes', async () => {
  const draw = (isOpen: boolean) => (
    <>
      <BottomSheet visible={isOpen} title="Comments" onClose={() => undefined}>
        <Text>Nasty</Text>
      </BottomSheet>
      <AppToast />
    </>
  );
  const { rerender } = render(draw(true));
  await pass(1000);
  act(() => showToast('Reported'));
  const [modal] = screen.root.findAll(({ type }) => String(type) === 'RCTModalHostView');
  expect(modal && within(modal).getByText('Reported')).toBeTruthy();

  rerender(draw(false));
  await pass(1000);
  expect(screen.queryByText('Nasty')).toBeNull();
  expect(screen.getByText('Reported')).toBeTruthy();
});

test.each([
  ['action-menu-option-1', 'Mute'],
  ['action-menu-sheet-close', 'Cancel'],
])('pressing %s closes the menu and runs only %s', async (testID, expected) => {
  const pressed: string[] = [];
  const button = (text: string) => ({ text, onPress: () => pressed.push(text) });
  render(<ActionMenuHost />);
  const buttons = [
    { ...button('Cancel'), style: 'cancel' } as const,
    ...['Share', 'Mute', 'Block'].map(button),
  ];
  act(() => showActionMenu('Maya', undefined, buttons));

  fireEvent.press(screen.getByTestId(testID));
  await waitFor(() => expect(pressed).toEqual([expected]));
  expect(screen.queryByTestId('action-menu-sheet')).toBeNull();
});

test('a tip that one member has closed stays closed for that member, and still appears for others', async () => {
  async function visitAs(userId: string) {
    setSignedInUser(userId);
    render(<OneTimeContextualTip tipId="pulse" message="Pull to refresh" />);
    await pass(0);
    const close = screen.queryByLabelText('Dismiss tip');
    if (close) fireEvent.press(close);
    screen.unmount();
    return close !== null;
  }

  const otherId = '00000000-0000-4000-8000-00000000000b';
  expect([await visitAs(ANA_ID), await visitAs(ANA_ID), await visitAs(otherId)]).toEqual([true, false, true]);
});

test('the update banner restarts the app once for a double press, allows a retry after a failure, and can be closed', async () => {
  jest.mocked(restartWithUpdate).mockRejectedValue(new Error('no bundle'));
  render(<UpdateReadyBanner />);
  const restart = () => fireEvent.press(screen.getByTestId('update-ready-restart'));

  restart();
  restart();
  expect(restartWithUpdate).toHaveBeenCalledTimes(1);

  await pass(0);
  restart();
  expect(restartWithUpdate).toHaveBeenCalledTimes(2);

  await pass(0);
  fireEvent.press(screen.getByTestId('update-ready-later'));
  expect(screen.queryByTestId('update-ready-banner')).toBeNull();
});
