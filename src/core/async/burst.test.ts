import { watchBursts } from './burst';

test('a burst runs the action once when it is over, and an endless one every longest wait', () => {
  jest.useFakeTimers();
  const action = jest.fn();
  const { touch, cancel } = watchBursts(action, 100, 450);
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
