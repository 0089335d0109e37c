import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { useIsForGuestsOnly } from './useIsForGuestsOnly';

const app = setUpApp();

test('a capture at a private event is marked as visible to its guests only, until the host makes the event public', async () => {
  const { id: created_by } = await app.signInNewMember();
  const party = await insertEvent(app.backend, { created_by });
  const dinner = await insertEvent(app.backend, { created_by, visibility: 'private' });

  const { result, rerender } = renderHook(useIsForGuestsOnly, { initialProps: party });
  rerender(dinner);
  await waitFor(() => expect(result.current.isForGuestsOnly).toBe(true));
  expect(await result.current.wasOpened()).toBe(false);

  await app.backend.sql(`update watch_events set visibility = 'public' where id = $1`, [dinner]);
  expect(await act(() => result.current.wasOpened())).toBe(true);
  expect(result.current.isForGuestsOnly).toBe(false);
  expect(await result.current.wasOpened()).toBe(false);
});

test('a private event that is deleted meanwhile does not count as made public', async () => {
  const { id: created_by } = await app.signInNewMember();
  const dinner = await insertEvent(app.backend, { created_by, visibility: 'private' });
  const { result } = renderHook(() => useIsForGuestsOnly(dinner));
  await waitFor(() => expect(result.current.isForGuestsOnly).toBe(true));

  await app.backend.sql('delete from watch_events where id = $1', [dinner]);
  expect(await result.current.wasOpened()).toBe(false);
});
