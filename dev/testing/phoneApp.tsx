import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { ExpoRoot, router } from 'expo-router';
import { getMockContext } from 'expo-router/testing-library';

import { delay, raceTimeout } from '@/core/async/timeout';

import { device } from './device';
import { closeKeyboard, openKeyboard as showKeyboard, reportCorrection, type } from './keyboard';
import { PATIENCE_MS } from './patience';
import type { Box } from './phoneLayout';
import { layOutScreen, reportLayout } from './phoneMeasures';

/** A small phone, on which missing space is most visible. */
export const PHONE = { width: 360, height: 640, scale: 3, fontScale: 1 };

const KEYBOARD_HEIGHT = 260;
const KEYBOARD_TOP = PHONE.height - KEYBOARD_HEIGHT;

export function openApp(link = '/') {
  // A phone reports the app as active only after the app has started.
  device.appState = 'background';
  render(<ExpoRoot context={getMockContext('./routes')} location={link} />);
  act(() => device.setAppState('active'));
}

export async function settle(rounds = 5) {
  for (let round = 0; round < rounds; round += 1) {
    const responses = device.responses.splice(0);
    await act(async () => {
      await raceTimeout(Promise.allSettled(responses), PATIENCE_MS, () => undefined);
      await delay(20);
    });
    reportLayout();
    if (responses.length + device.responses.length === 0) return;
  }
}

export async function measureApp(): Promise<Box[]> {
  reportLayout();
  await settle(2);
  return layOutScreen();
}

export async function openKeyboard(): Promise<number> {
  await showKeyboard({ width: PHONE.width, top: KEYBOARD_TOP, height: KEYBOARD_HEIGHT });
  return KEYBOARD_TOP;
}

export async function goTo(path: string) {
  act(() => router.push(path as Parameters<typeof router.push>[0]));
  await settle(2);
}
export const goHome = () => act(() => router.dismissTo('/(tabs)'));

/** Finds the last matching element, because the screens below the current one are still rendered. */
export const find = (testId: string) =>
  waitFor(() => {
    const element = screen.getAllByTestId(testId).at(-1);
    if (!element) throw new Error(`There is no ${testId}.`);
    return element;
  });

export async function press(target: string | ReturnType<typeof screen.getByTestId>) {
  const control = typeof target === 'string' ? await find(target) : target;
  fireEvent(control, 'touchStart');
  fireEvent.press(control);
  reportCorrection();
  // A view that opens is laid out before it slides in.
  reportLayout();
  await settle();
  await closeKeyboard();
}

export async function write(target: string | ReturnType<typeof screen.getByTestId>, text: string) {
  await openKeyboard();
  type(typeof target === 'string' ? await find(target) : target, text);
}
