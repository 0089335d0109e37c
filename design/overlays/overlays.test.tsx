import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import type { ReactNode } from 'react';
import { Alert, Modal, View } from 'react-native';

import { device } from '@dev/testing/device';
import { isAppFree } from '@dev/testing/iosModal';

import { enqueueAlert } from '@/platform/feedback/alertQueue';
import { showAppAlert } from '@/platform/feedback/alerts';

import { Text } from '../text/Text';
import { AlertHost } from './AlertHost';
import { AppCover } from './AppCover';
import { BottomSheet } from './BottomSheet';
import { Dialog } from './Dialog';

jest.useFakeTimers();
jest.spyOn(Alert, 'alert').mockImplementation(() => undefined);

const pressBack = () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
async function settle() {
  for (let step = 0; step < 4; step++) await act(() => jest.advanceTimersByTimeAsync(600));
}
const shown = (...titles: string[]) => titles.filter((title) => screen.queryByText(`in ${title}`));
const sheet = (title: string, visible: boolean, children?: ReactNode) => (
  <BottomSheet key={title} title={title} visible={visible} onClose={() => undefined}>
    <Text>{`in ${title}`}</Text>
    {children}
  </BottomSheet>
);

it('shows alerts one at a time, and Back cancels an alert but never confirms it', async () => {
  const answers: string[] = [];
  const answer = (text: string, style?: 'cancel' | 'destructive') => ({
    text,
    style,
    onPress: () => answers.push(text),
  });
  enqueueAlert('Leave the crew?', undefined, [answer('Stay', 'cancel'), answer('Leave')]);
  enqueueAlert('Draft is corrupt', undefined, [answer('Delete', 'destructive')]);
  render(<AlertHost />);
  await settle();
  expect(screen.queryByText('Draft is corrupt')).toBeNull();

  pressBack();
  await settle();
  pressBack();
  expect(answers).toEqual(['Stay']);

  fireEvent.press(screen.getByText('Delete'));
  expect(answers).toEqual(['Stay', 'Delete']);
  await settle();
  expect(isAppFree()).toBe(true);
});

it('Back and links close a sheet only while it is dismissible, and onClosed is called only after the sheet is gone', async () => {
  const handlers = { onClose: jest.fn(), onClosed: jest.fn() };
  const filters = (visible: boolean, dismissible: boolean) => (
    <BottomSheet {...handlers} visible={visible} dismissible={dismissible}>
      <Text>Filters</Text>
    </BottomSheet>
  );
  render(filters(true, false));
  await settle();
  pressBack();
  expect(handlers.onClose).not.toHaveBeenCalled();

  screen.rerender(filters(true, true));
  pressBack();
  device.linkListeners.forEach((openLink) => openLink('oravine://event/1'));
  expect(handlers.onClose).toHaveBeenCalledTimes(2);

  screen.rerender(filters(false, true));
  expect(handlers.onClosed).not.toHaveBeenCalled();
  await settle();
  expect(screen.queryByText('Filters')).toBeNull();
  expect(handlers.onClosed).toHaveBeenCalledTimes(1);
});

it('shows a dialog and a sheet one after the other if both are opened while a menu is open', async () => {
  const stage = (isMenuOpen: boolean, isDialogOpen: boolean, areFiltersOpen: boolean) => (
    <>
      {sheet('menu', isMenuOpen)}
      {isDialogOpen && (
        <Dialog key="dialog" title="dialog" onClose={() => undefined}>
          <Text>in dialog</Text>
        </Dialog>
      )}
      {sheet('filters', areFiltersOpen)}
    </>
  );
  const seen: string[][] = [];
  render(stage(true, false, false));
  for (const step of [stage(true, true, true), stage(false, true, true), stage(false, false, true)]) {
    await settle();
    screen.rerender(step);
    await settle();
    seen.push(shown('menu', 'dialog', 'filters'));
  }
  expect(seen).toEqual([['menu'], ['dialog'], ['filters']]);
});

it('closes a sheet together with another sheet that is open on top of it', async () => {
  const stage = (isOpen: boolean) => sheet('search', isOpen, sheet('peek', isOpen));
  render(stage(true));
  await settle();
  expect(shown('search', 'peek')).toEqual(['search', 'peek']);
  screen.rerender(stage(false));
  await settle();
  expect([shown('search', 'peek'), isAppFree()]).toEqual([[], true]);
});

it('shows an alert on top of an open sheet, and keeps the alert if the sheet disappears with its screen', async () => {
  const stage = (hasSheet: boolean) => (
    <View>
      {hasSheet && sheet('editor', true, sheet('cover', true))}
      <AlertHost />
    </View>
  );
  render(stage(true));
  await settle();
  act(() => enqueueAlert('Not saved'));
  await settle();
  expect(shown('editor', 'cover')).toEqual(['editor', 'cover']);
  expect(screen.getByText('Not saved')).toBeTruthy();

  screen.rerender(stage(false));
  await settle();
  fireEvent.press(screen.getByText('OK'));
  await settle();
  expect(isAppFree()).toBe(true);
});

it('opens nothing on top of the app lock, not even from a sheet that is already open under it', async () => {
  const stage = (isLocked: boolean, hasNews: boolean) => (
    <>
      {sheet('chat', true, sheet('news', hasNews))}
      <AlertHost />
      {isLocked && <AppCover>{null}</AppCover>}
    </>
  );
  render(stage(false, false));
  await settle();
  screen.rerender(stage(true, false));
  screen.rerender(stage(true, true));
  act(() => showAppAlert('Not sent'));
  await settle();
  expect([shown('chat', 'news'), screen.queryByText('Not sent')]).toEqual([['chat'], null]);
  expect(Alert.alert).not.toHaveBeenCalled();

  screen.rerender(stage(false, true));
  await settle();
  expect(shown('chat', 'news')).toEqual(['chat', 'news']);
  expect(screen.getByText('Not sent')).toBeTruthy();
});

it('opens a sheet even if another sheet was left open on a screen that is out of view', async () => {
  renderRouter(
    {
      _layout: () => <Stack />,
      index: () => sheet('first', true),
      '(profile)/my-plans': () => sheet('second', true),
    },
    { initialUrl: '/' },
  );
  await settle();
  expect(shown('first', 'second')).toEqual(['first']);
  act(() => router.push('/(profile)/my-plans'));
  await settle();
  expect(shown('first', 'second')).toEqual(['second']);
});
