import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';

import { emitProfileBlockChanged } from '@/services/social/profileEvents';

import { useBlockedUserIds } from './useBlockedUserIds';

const app = setUpApp();

test('for a signed-in member, everyone counts as blocked until the member’s list of blocked people has loaded', async () => {
  const ben = await app.backend.createMember();
  const { result, unmount } = renderHook(useBlockedUserIds);
  expect(result.current.isBlockedUser(ben.id)).toBe(false);

  const askedAsGuest = result.current.isBlockedUser;
  let anaId = '';
  await act(async () => {
    anaId = (await app.signInNewMember()).id;
  });
  await waitFor(() => expect(result.current.isVerified).toBe(true));
  expect([result.current.isBlockedUser(ben.id), askedAsGuest(ben.id)]).toEqual([false, true]);

  await ben.client.from('user_blocks').insert({ blocker_id: ben.id, blocked_id: anaId }).throwOnError();
  act(() => emitProfileBlockChanged({ userId: ben.id, targetUserId: anaId, isBlocked: true }));
  expect(result.current.isBlockedUser('anyone')).toBe(true);
  await waitFor(() => expect(result.current.isVerified).toBe(true));
  expect([
    result.current.isBlockedUser(ben.id.toUpperCase()),
    result.current.isBlockedUser('anyone'),
  ]).toEqual([true, false]);

  app.goOffline();
  await act(() => result.current.refresh());
  expect(result.current).toMatchObject({ isVerified: false, isLoading: false, error: expect.any(String) });
  expect(result.current.isBlockedUser('anyone')).toBe(true);

  act(() => app.goOnline());
  await waitFor(() => expect(result.current.isVerified).toBe(true));
  unmount();
});
