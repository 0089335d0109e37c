import { createInFlight } from './inFlight';
import { createKeyedQueue } from './queue';
import { delay, raceTimeout, TimeoutError, withTimeout } from './timeout';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a forgotten request that ends late does not affect the request that replaced it', async () => {
  const inFlight = createInFlight<void>();
  const first = inFlight.run('feed', () => delay(10));
  expect(inFlight.run('feed', () => delay(10))).toBe(first);

  inFlight.forget('feed');
  const second = inFlight.run('feed', () => delay(50));
  await jest.advanceTimersByTimeAsync(10);
  expect(inFlight.get('feed')).toBe(second);
  await jest.advanceTimersByTimeAsync(40);
  expect(inFlight.get('feed')).toBeUndefined();
});

test("a queue keeps the order within a key, continues after a failure, and doesn't block other keys", async () => {
  const queue = createKeyedQueue();
  const finished: string[] = [];
  const failing = queue.run('a', () => delay(20).then(() => Promise.reject(new Error('no'))));
  failing.catch(() => finished.push('a1'));
  void queue.run('a', async () => finished.push('a2'));
  void queue.run('b', async () => finished.push('b1'));

  await jest.advanceTimersByTimeAsync(20);
  expect(finished).toEqual(['b1', 'a1', 'a2']);
  expect(queue.isBusy('a')).toBe(false);
});

test('work that takes too long fails with a timeout error, and quick work leaves no timer running', async () => {
  await expect(raceTimeout(Promise.resolve('quick'), 100, () => 'late')).resolves.toBe('quick');
  expect(jest.getTimerCount()).toBe(0);

  const slow = withTimeout(delay(200), 100).catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(100);
  expect(await slow).toBeInstanceOf(TimeoutError);
});
