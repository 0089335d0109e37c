import { fireEvent, render, screen } from '@testing-library/react-native';

import { LONG_LIST } from './longList.web';

test('a scroll event that arrives while the list is covered is passed on when the list is visible again', () => {
  const offsets: number[] = [];
  render(
    LONG_LIST.renderScrollComponent({
      testID: 'list',
      onScroll: ({ nativeEvent }) => offsets.push(nativeEvent.contentOffset.y),
    }),
  );
  // A browser's scroll event reads its values from the element at each access, so later reads return newer values.
  const element = { layoutMeasurement: { width: 0 }, contentOffset: { y: 0 } };
  const layOut = () => fireEvent(screen.getByTestId('list'), 'layout', { nativeEvent: {} });

  fireEvent.scroll(screen.getByTestId('list'), { nativeEvent: element });
  layOut();
  expect(offsets).toEqual([]);

  Object.assign(element, { layoutMeasurement: { width: 390 }, contentOffset: { y: 2600 } });
  layOut();
  layOut();
  expect(offsets).toEqual([2600]);
});
