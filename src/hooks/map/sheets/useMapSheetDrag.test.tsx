import { act, renderHook } from '@testing-library/react-native';
import { type GestureResponderEvent, PanResponder, type PanResponderGestureState } from 'react-native';

import { useMapSheetDrag } from './useMapSheetDrag';

const touch = {} as GestureResponderEvent;
const pull = (dy: number) => ({ dx: 0, dy, vy: 0 }) as PanResponderGestureState;

test('a pull down on the details collapses the sheet, unless they have somewhere to scroll', () => {
  const create = jest.spyOn(PanResponder, 'create');
  const detailsPan = () => create.mock.lastCall?.[0];
  const takes = (dy: number) => detailsPan()?.onMoveShouldSetPanResponderCapture?.(touch, pull(dy));
  const { result } = renderHook(() => useMapSheetDrag(200, 600, jest.fn()));
  act(() => result.current.toggle());

  act(() => result.current.onDetailsScroll(40));
  expect(takes(50)).toBe(false);

  act(() => result.current.onDetailsScroll(0));
  expect([takes(-50), takes(50)]).toEqual([false, true]);
  expect(result.current.isExpanded).toBe(true);
  act(() => detailsPan()?.onPanResponderRelease?.(touch, pull(50)));
  expect(result.current.isExpanded).toBe(false);
});
