import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { useIsForGuestsOnly } from './useIsForGuestsOnly';

const app = setUpApp();

test('what is captured at a private event is said to be for its guests, and nothing else is', async () => {
  const { id: created_by } = await app.signInNewMember();
  const party = await insertEvent(app.backend, { created_by });
  const dinner = await insertEvent(app.backend, { created_by, visibility: 'private' });

  const { result, rerender } = renderHook(useIsForGuestsOnly, { initialProps: dinner });
  await waitFor(() => expect(result.current).toBe(true));
  rerender(party);
  await waitFor(() => expect(result.current).toBe(false));
});
