import { act, renderHook } from '@testing-library/react-native';

import { mapSettings } from '@config/map';

import { GEOCODE_DEBOUNCE_MS, GEOCODE_REQUEST_TIMEOUT_MS } from '@/hooks/geography/useDebouncedGeocodePlaces';

import { useTravelDestinationSearch } from './useTravelDestinationSearch';

const requests: (AbortSignal | null | undefined)[] = [];
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

function renderSearch(cityQuery: string) {
  return renderHook((text: string) => useTravelDestinationSearch({ cityQuery: text }), {
    initialProps: cityQuery,
  });
}

beforeEach(() => {
  jest.useFakeTimers();
  requests.length = 0;
  jest.replaceProperty(mapSettings, 'mapboxPublicToken', 'token');
  // A provider that never responds.
  jest.spyOn(globalThis, 'fetch').mockImplementation((_address, options) => {
    requests.push(options?.signal);
    return new Promise((_resolve, reject) =>
      options?.signal?.addEventListener('abort', () => reject(new Error('Aborted'))),
    );
  });
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

it.each(['m', 'Roma Norte'])('doesn’t ask the provider for a short or known name (%p)', async (text) => {
  const { result } = renderSearch(text);
  await wait(GEOCODE_DEBOUNCE_MS);

  expect(result.current.isGeocoding).toBe(false);
  expect(requests).toEqual([]);
});

it('asks the provider once for each pause in typing, cancels a replaced request, and gives up on a slow one', async () => {
  const { result, rerender } = renderSearch('mi');
  rerender('mia');
  await wait(GEOCODE_DEBOUNCE_MS);
  rerender('miam');
  await wait(GEOCODE_DEBOUNCE_MS);

  expect(requests.map((signal) => signal?.aborted)).toEqual([true, false]);
  expect(result.current).toMatchObject({ isGeocoding: true, hasFailed: false });

  await wait(GEOCODE_REQUEST_TIMEOUT_MS);
  expect(result.current).toMatchObject({ isGeocoding: false, hasFailed: true });
  expect(result.current.options[0]?.key).toBe('miami');
});
