import { act, renderHook, waitFor } from '@testing-library/react-native';

import type { BackendResult } from '@/core/backend/result';
import type { GuestHub } from '@/domain/event-room/guestHub';

import { useGuestHub } from './useGuestHub';

const stored: GuestHub['updates'] = [];

jest.mock('@/services/event-room/guestHub', () => ({
  fetchGuestHub: async () => ({ ok: true, data: { updates: [...stored] } }),
}));
jest.mock('@/hooks/auth/useRequireAuthAction', () => ({
  useRequireAuthAction: () => ({ requireAuthAction: (write: () => unknown) => write() }),
}));

const unanswered = {
  ok: false,
  error: { userMessage: 'We didn’t hear back.', isUnanswered: true },
} as BackendResult<never>;

it('ends the error of a write that got no answer as soon as the hub shows the change', async () => {
  const { result } = renderHook(() => useGuestHub('e1', true));
  await waitFor(() => expect(result.current.hub).toBeTruthy());
  const send = (write: () => void) =>
    act(() =>
      result.current.runWrite(
        async () => {
          write();
          return unanswered;
        },
        { isStored: ({ updates }) => updates.some(({ id }) => id === 'u1') },
      ),
    );

  await send(() => undefined);
  expect(result.current.error).toBe('We didn’t hear back.');
  await send(() => stored.push({ id: 'u1', body: 'Doors at 8', createdAt: '2026-06-12T02:00:00.000Z' }));
  expect(result.current.error).toBeUndefined();
});
