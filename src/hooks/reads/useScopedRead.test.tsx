import { act, renderHook, waitFor } from '@testing-library/react-native';

import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { createEmitter } from '@/core/async/emitter';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { MINUTE_MS } from '@/core/time/durations';

import { type ScopedReadOptions, useScopedRead } from './useScopedRead';

type Rows = string[];
type Props = ScopedReadOptions<Rows> & { scope: string | null };
type Context = Parameters<Parameters<typeof useScopedRead<Rows, string>>[1]>[0];

/** Each read waits until the test answers it with rows, or with the text of an error. */
function renderRead(initialProps: Props) {
  const reads: (Context & { answer: (answer: Rows | string) => Promise<void> })[] = [];
  const hook = renderHook(
    ({ scope, ...options }: Props) =>
      useScopedRead<Rows, string>(
        scope,
        (context) =>
          new Promise((resolve) => {
            const answer = (given: Rows | string) =>
              act(async () =>
                resolve(typeof given === 'string' ? { ok: false, error: given } : { ok: true, data: given }),
              );
            reads.push({ ...context, answer });
          }),
        options,
      ),
    { initialProps },
  );
  return { ...hook, reads, shown: () => hook.result.current };
}

test('distinguishes a first load, a refresh, and a failure with or without old data', async () => {
  const { rerender, reads, shown } = renderRead({ scope: null });
  expect([shown().status, reads.length]).toEqual(['off', 0]);

  rerender({ scope: 'inbox' });
  expect(shown()).toMatchObject({ status: 'loading', isLoading: true });
  await reads[0]?.answer('offline');
  expect(shown()).toMatchObject({ status: 'failed', error: 'offline', isLoading: false });

  let isAnswered = false;
  act(
    () =>
      void shown()
        .reload()
        .then(() => (isAnswered = true)),
  );
  expect(shown()).toMatchObject({ status: 'loading', error: undefined });
  expect(isAnswered).toBe(false);
  await reads[1]?.answer(['hello']);
  expect(shown()).toMatchObject({ status: 'ready', data: ['hello'] });
  expect(isAnswered).toBe(true);

  act(() => void shown().reload());
  expect(shown()).toMatchObject({ status: 'refreshing', data: ['hello'] });
  await reads[2]?.answer('offline');
  expect(shown()).toMatchObject({ status: 'outdated', data: ['hello'], error: 'offline' });
});

test('keeps the same data object when a response contains nothing new', async () => {
  const { reads, shown } = renderRead({ scope: 'inbox' });
  await reads[0]?.answer(['hello']);
  const { data, reload } = shown();
  act(() => void reload());
  await reads[1]?.answer(['hello']);
  expect(shown().data).toBe(data);
});

test('removes data after a reload finds that it was deleted or hidden from the viewer', async () => {
  const read = jest.fn<Promise<BackendResult<Rows>>, []>();
  for (const code of ['NOT_FOUND', 'RLS_DENIED'] as const) {
    read.mockResolvedValueOnce(createBackendSuccess(['a secret']));
    const { result } = renderHook(() => useScopedRead('crew', read));
    await waitFor(() => expect(result.current.data).toEqual(['a secret']));
    read.mockResolvedValueOnce(createBackendError(code, 'crew_closed'));
    await act(() => result.current.reload());
    expect(result.current).toMatchObject({ status: 'failed', data: undefined, error: { code } });
  }
});

test('never shows one account’s data to the next, even if it arrives late', async () => {
  setSignedInUser(ANA_ID);
  const { reads, shown } = renderRead({ scope: 'inbox' });
  await reads[0]?.answer(['for Ana']);
  act(() => void shown().reload());

  act(() => setSignedInUser(BEN_ID));
  expect(shown()).toMatchObject({ status: 'loading', data: undefined });
  expect(reads[1]?.isWanted()).toBe(false);
  await reads[1]?.answer(['late for Ana']);
  expect(shown().data).toBeUndefined();
  await reads[2]?.answer(['for Ben']);
  expect(shown().data).toEqual(['for Ben']);

  const cities = renderRead({ scope: 'cities', isPublic: true });
  act(() => setSignedInUser(ANA_ID));
  await cities.reads[0]?.answer(['miami']);
  expect(cities.shown()).toMatchObject({ status: 'ready', data: ['miami'] });
  expect(cities.reads).toHaveLength(1);
});

test('starts with the data in memory, and updates when a cache has refreshed in the background', async () => {
  const { reads, shown } = renderRead({ scope: 'inbox', peek: () => ['in memory'] });
  expect(shown()).toMatchObject({ status: 'refreshing', data: ['in memory'] });

  await reads[0]?.answer(['cached']);
  act(() => reads[0]?.onBackgroundRefresh());
  expect(shown()).toMatchObject({ status: 'ready', data: ['cached'] });
  await reads[1]?.answer(['fresh']);
  expect(shown().data).toEqual(['fresh']);
});

test('shows the device’s copy until the response arrives, and keeps it if the read fails', async () => {
  const readCopy = () => Promise.resolve(['copy']);
  const { rerender, reads, shown } = renderRead({ scope: 'miami', readCopy });
  await act(async () => undefined);
  expect(shown()).toMatchObject({ status: 'refreshing', data: ['copy'] });
  await reads[0]?.answer('offline');
  expect(shown()).toMatchObject({ status: 'outdated', data: ['copy'] });

  let showCopy = (_rows: Rows) => {};
  rerender({ scope: 'denver', readCopy: () => new Promise((resolve) => (showCopy = resolve)) });
  await reads[1]?.answer(['fresh']);
  await act(async () => showCopy(['late copy']));
  expect(shown()).toMatchObject({ status: 'ready', data: ['fresh'] });
});

test('keeps the earlier data only while the scope changes within the same group', async () => {
  const { rerender, reads, shown } = renderRead({ scope: 'miami/today', keepWithin: 'miami' });
  await reads[0]?.answer(['beach']);
  rerender({ scope: 'miami/weekend', keepWithin: 'miami' });
  expect(shown()).toMatchObject({ status: 'refreshing', data: ['beach'] });
  rerender({ scope: 'denver/weekend', keepWithin: 'denver' });
  expect(shown()).toMatchObject({ status: 'loading', data: undefined });
});

test('reads again when the member returns and when a subscription reports a change, but never while out of view', async () => {
  const messages = createEmitter();
  const reloadOn = [messages.subscribe];
  const { rerender, reads, shown } = renderRead({ scope: 'inbox', isInView: false, reloadOn });
  expect(reads).toHaveLength(0);
  rerender({ scope: 'inbox', isInView: true, reloadOn });
  await reads[0]?.answer(['hello']);

  act(() => device.setAppState('background'));
  act(() => device.setAppState('active'));
  act(() => messages.emit());
  expect(reads.map(({ isReload }) => isReload)).toEqual([false, false, true]);
  expect(shown().status).toBe('ready');
  await reads[2]?.answer(['hello', 'you']);
  await reads[1]?.answer(['too late']);
  expect(shown().data).toEqual(['hello', 'you']);

  rerender({ scope: 'inbox', isInView: false, reloadOn });
  act(() => messages.emit());
  expect(reads).toHaveLength(3);
  expect(shown().data).toEqual(['hello', 'you']);
  rerender({ scope: 'inbox', isInView: true, reloadOn });
  expect(reads[3]?.isReload).toBe(true);
});

test('retries automatically when the connection is back, and each minute until a response arrives', async () => {
  jest.useFakeTimers();
  const { reads, shown } = renderRead({ scope: 'inbox', isInView: true });
  await reads[0]?.answer('offline');
  act(() => device.setOnline(false));
  expect(reads).toHaveLength(1);
  act(() => device.setOnline(true));
  expect(shown()).toMatchObject({ status: 'failed', error: 'offline' });
  await reads[1]?.answer('still down');

  act(() => jest.advanceTimersByTime(MINUTE_MS));
  await reads[2]?.answer(['hello']);
  act(() => jest.advanceTimersByTime(MINUTE_MS));
  expect(shown()).toMatchObject({ status: 'ready', data: ['hello'] });
  expect(reads).toHaveLength(3);
  jest.useRealTimers();
});

test('applies a change to the shown data, and also to the response of a read that was already in progress', async () => {
  const { reads, shown } = renderRead({ scope: 'inbox' });
  await reads[0]?.answer(['old', 'read']);
  act(() => void shown().reload());
  act(() => shown().change((rows) => rows.filter((row) => row !== 'read')));
  expect(shown().data).toEqual(['old']);
  await reads[1]?.answer(['new', 'old', 'read']);
  expect(shown().data).toEqual(['new', 'old']);
});
