import { createDebounce } from './debounce';

test('a debounced action runs once after a burst of calls, and regularly during an endless burst', () => {
  jest.useFakeTimers();
  const action = jest.fn();
  const { touch, cancel } = createDebounce(action, 100, 450);
  const touchFor = (ms: number) => {
    for (let passed = 0; passed < ms; passed += 50) {
      touch();
      jest.advanceTimersByTime(50);
    }
  };

  touchFor(200);
  expect(action).toHaveBeenCalledTimes(0);
  jest.advanceTimersByTime(50);
  expect(action).toHaveBeenCalledTimes(1);

  touchFor(1000);
  expect(action).toHaveBeenCalledTimes(3);
  cancel();
  jest.runAllTimers();
  expect(action).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});
