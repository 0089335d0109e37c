import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { BackHandler, ScrollView } from 'react-native';
import { type PanGesture, State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { GestureRoot } from '@design/gestures/DraggableSheet';

import { MapPreviewSheet } from './MapPreviewSheet';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

const onDismiss = jest.fn();
const listenToBack = jest.spyOn(BackHandler, 'addEventListener');
const isExpanded = () => screen.queryByRole('button', { expanded: true }) !== null;
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));

async function drag(pan: string, translationY: number, { velocityY = 0, endsAs = State.END as State } = {}) {
  await act(async () =>
    fireGestureHandler<PanGesture>(getByGestureTestId(pan), [
      { state: State.BEGAN, translationY: 0 },
      { state: State.ACTIVE, translationY: 0 },
      { state: State.ACTIVE, translationY },
      { state: endsAs, translationY, velocityY },
    ]),
  );
  // The app first handles the end of the touch. Only then does the sheet start to move.
  await act(() => jest.advanceTimersByTimeAsync(0));
  await settle();
}

function scrollDetailsTo(y: number) {
  const details = screen.UNSAFE_getAllByType(ScrollView).find(({ props }) => !props.horizontal);
  if (details) fireEvent.scroll(details, { nativeEvent: { contentOffset: { x: 0, y } } });
}

beforeEach(async () => {
  jest.useFakeTimers();
  onDismiss.mockClear();
  render(
    <GestureRoot>
      <MapPreviewSheet title="Bayou" onDismiss={onDismiss} actions={null} details={null} testID="sheet">
        {null}
      </MapPreviewSheet>
    </GestureRoot>,
  );
  await settle();
});

test('swiping expands, collapses and closes the sheet; a swipe that is short and slow, or cancelled, changes nothing', async () => {
  await drag('sheet-pan', 35);
  await drag('sheet-pan', 200, { endsAs: State.CANCELLED });
  await drag('sheet-pan', -31);
  expect(isExpanded()).toBe(true);

  await drag('sheet-pan', 400, { velocityY: 2000 });
  expect(isExpanded()).toBe(false);
  expect(onDismiss).not.toHaveBeenCalled();

  await drag('sheet-pan', 20, { velocityY: 501 });
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('pulling the details down collapses the sheet, but only if they are scrolled to their top', async () => {
  await drag('sheet-pan', -100);

  scrollDetailsTo(40);
  await drag('sheet-scroll-pan', 50, { velocityY: 900 });
  expect(isExpanded()).toBe(true);

  scrollDetailsTo(0);
  await drag('sheet-scroll-pan', 50);
  expect(isExpanded()).toBe(false);
});

test("Android's Back closes the sheet and does nothing else", async () => {
  const [, pressBack] = listenToBack.mock.lastCall ?? [];
  await act(async () => expect(pressBack?.({ type: 'hardwareBackPress', timeStamp: 0 })).toBe(true));
  await settle();
  expect(onDismiss).toHaveBeenCalledTimes(1);
});
