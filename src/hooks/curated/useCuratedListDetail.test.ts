import { act, renderHook } from '@testing-library/react-native';

import { createBackendSuccess } from '@/core/backend/result';

import { useCuratedListDetail } from './useCuratedListDetail';

const mockAnswer = jest.fn();
jest.mock('@/services/curated/curatedLists', () => ({ fetchCuratedListById: () => mockAnswer() }));
jest.mock('@/services/curated/curatedListItems', () => ({
  fetchCuratedListItems: () => mockAnswer(),
  fetchCuratedListVenueItems: () => mockAnswer(),
}));

test('a list that gets no response can be loaded again after 12 seconds', async () => {
  jest.useFakeTimers();
  mockAnswer.mockReturnValue(new Promise(() => undefined));
  const { result } = renderHook(() => useCuratedListDetail('quiet-list'));
  await act(() => jest.advanceTimersByTimeAsync(11_900));
  expect(result.current.status).toBe('loading');
  await act(() => jest.advanceTimersByTimeAsync(200));
  expect(result.current.status).toBe('failed');

  mockAnswer.mockResolvedValue(createBackendSuccess(null));
  await act(() => result.current.reload());
  expect(result.current.status).toBe('ready');
});
