import { act, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { memo } from 'react';
import { Text } from 'react-native';

import { useScopedValue } from './useScopedValue';

test('shows neither the old value nor a late response under a new scope', async () => {
  const answers = new Map<string, (value: string) => void>();
  const { result, rerender } = renderHook(
    (city: string) =>
      useScopedValue(city, () => new Promise<string>((resolve) => answers.set(city, resolve))),
    { initialProps: 'miami' },
  );
  await act(async () => answers.get('miami')?.('beach'));
  rerender('denver');
  expect(result.current).toMatchObject({ value: undefined, isLoading: true });

  rerender('boston');
  await act(async () => answers.get('boston')?.('harbour'));
  await act(async () => answers.get('denver')?.('mountains'));
  expect(result.current).toMatchObject({ value: 'harbour', isLoading: false });
});

test('keeps the value when a reload fails', async () => {
  const load = jest.fn().mockResolvedValueOnce('beach').mockRejectedValueOnce(new Error('offline'));
  const { result } = renderHook(() => useScopedValue<string>('miami', load));
  await waitFor(() => expect(result.current.hasLoaded).toBe(true));

  await act(async () => result.current.reload());
  expect(result.current).toMatchObject({ value: 'beach', hasFailed: true, isLoading: false });
});

test('loads with the newest props inside a memoized component', async () => {
  const City = memo(function City({ name }: { name: string }) {
    return <Text>{useScopedValue(name, () => Promise.resolve(name)).value}</Text>;
  });
  render(<City name="miami" />);
  screen.rerender(<City name="denver" />);
  expect(await screen.findByText('denver')).toBeTruthy();
});
