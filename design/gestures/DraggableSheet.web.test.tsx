import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type GestureResponderEvent, PanResponder, type PanResponderGestureState } from 'react-native';

import { DraggableSheet, SheetScrollArea } from './DraggableSheet.web';

const touch = {} as GestureResponderEvent;
const pull = (dy: number) => ({ dx: 0, dy, vy: 0 }) as PanResponderGestureState;
const scrollTo = (y: number) =>
  fireEvent.scroll(screen.getByTestId('details'), { nativeEvent: { contentOffset: { y } } });

test('pulling down on the content moves the sheet only if the content is scrolled to its top', () => {
  const create = jest.spyOn(PanResponder, 'create');
  const detailsPan = () => create.mock.lastCall?.[0];
  const takes = (dy: number) => detailsPan()?.onMoveShouldSetPanResponderCapture?.(touch, pull(dy));
  const onRelease = jest.fn();
  render(
    <DraggableSheet motion={{ duration: 0 }} onRelease={onRelease}>
      <SheetScrollArea testID="details" />
    </DraggableSheet>,
  );

  scrollTo(40);
  expect(takes(50)).toBe(false);

  scrollTo(0);
  expect([takes(-50), takes(50)]).toEqual([false, true]);
  act(() => detailsPan()?.onPanResponderRelease?.(touch, pull(50)));
  expect(onRelease.mock.calls).toEqual([[{ translation: 50, velocity: 0 }]]);
});
