import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Share, View } from 'react-native';

import { device } from '@dev/testing/device';
import { isAppFree, presentSystemPage } from '@dev/testing/iosModal';

import { noteAppTouch } from '@/platform/app/systemSheets';
import { openBrowserSession } from '@/platform/identity/browserSession';
import { openInAppBrowser } from '@/platform/links/links';
import { pickVideo } from '@/platform/media/photoPicker';
import { presentPngShareSheet, presentShareSheet } from '@/platform/sharing/share';

import { Text } from '../text/Text';
import { BottomSheet } from './BottomSheet';

const mockPhone = {
  opened: 0,
  closePage: () => undefined as void,
  answer: (_answer: object) => undefined as void,
};

const mockPresent = () =>
  new Promise<never>((resolve) => {
    mockPhone.opened += 1;
    mockPhone.closePage = presentSystemPage();
    mockPhone.answer = resolve as typeof mockPhone.answer;
  });

jest.mock('expo-image-picker', () => ({
  VideoExportPreset: {},
  UIImagePickerPreferredAssetRepresentationMode: {},
  getMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: () => mockPresent(),
}));
jest.mock('expo-web-browser', () => ({
  WebBrowserResultType: {},
  openBrowserAsync: () => mockPresent(),
  openAuthSessionAsync: () => mockPresent(),
}));
jest.mock('expo-sharing', () => ({ isAvailableAsync: async () => true, shareAsync: () => mockPresent() }));
jest.mock('@/platform/sharing/photoLibrary', () => ({}));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(Share, 'share').mockImplementation(mockPresent);
  mockPhone.opened = 0;
});

async function settle(ms = 600) {
  for (let step = 0; step < 4; step++) await act(() => jest.advanceTimersByTimeAsync(ms));
}

function Stage({ open }: { open: () => Promise<unknown> }) {
  const [isOpen, setOpen] = useState(true);
  const [hasMenu, setMenu] = useState(false);
  return (
    <View onTouchStart={noteAppTouch}>
      <BottomSheet title="Cover" visible={isOpen} onClose={() => setOpen(false)} testID="cover">
        <Text onPress={() => void open()}>open page</Text>
      </BottomSheet>
      <BottomSheet title="Menu" visible={hasMenu} onClose={() => setMenu(false)}>
        <Text>in menu</Text>
      </BottomSheet>
      <Text onPress={() => setMenu(true)}>open menu</Text>
    </View>
  );
}

async function openPage(open: () => Promise<unknown>) {
  render(<Stage open={open} />);
  await settle();
  fireEvent.press(screen.getByText('open page'));
  await settle();
  expect(mockPhone.opened).toBe(1);
}

it.each([
  ['the photo picker', () => pickVideo('library')],
  ['a web page', () => openInAppBrowser('https://oravine.example')],
  ['a sign-in page', () => openBrowserSession('https://id.example', 'oravine://auth')],
  ['the share sheet', () => presentShareSheet({ message: 'Rooftop jazz' })],
  ['the share sheet with a picture', () => presentPngShareSheet('file:///card.png', 'Rooftop jazz')],
])(
  'keeps the app’s sheet open while %s covers it, even if a link opens the app in the meantime',
  async (_page, open) => {
    await openPage(open);
    act(() => device.linkListeners.forEach((openLink) => openLink('oravine://event/1')));
    await settle();
    expect(screen.getByText('open page')).toBeTruthy();

    mockPhone.closePage();
    mockPhone.answer({});
    await settle();
    expect(screen.queryByText('open page')).toBeNull();
    expect(isAppFree()).toBe(true);
  },
);

it('lets sheets open and close after the photo picker has closed, even while the video is still being converted', async () => {
  await openPage(() => pickVideo('library'));
  mockPhone.closePage();
  await settle();

  const press = (control: Parameters<typeof fireEvent.press>[0]) => {
    fireEvent(control, 'touchStart');
    fireEvent.press(control);
  };
  press(screen.getByTestId('cover-close'));
  await settle();
  expect(screen.queryByText('open page')).toBeNull();
  press(screen.getByText('open menu'));
  await settle();
  expect(screen.getByText('in menu')).toBeTruthy();
});

it("opens one photo picker for a double tap, and doesn't take the second tap as a sign that the picker has closed", async () => {
  render(<Stage open={() => pickVideo('library')} />);
  await settle();
  const button = screen.getByText('open page');
  fireEvent.press(button);
  await act(() => jest.advanceTimersByTimeAsync(100));
  fireEvent(button, 'touchStart');
  fireEvent.press(button);
  await settle();
  expect(mockPhone.opened).toBe(1);
});
