import { act, renderHook, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { useProfileStore } from '@/stores/profile/useProfileStore';
import { refreshUserBootstrap } from '@/stores/profile/userBootstrap';

import { useStartupNavigation } from './useStartupNavigation';

// The router stays at its first route, as it does during start-up.
jest.mock('expo-router', () => ({
  router: { replace: jest.fn() },
  useSegments: () => ['(onboarding)'],
  useUnstableGlobalHref: () => '/',
}));

const app = setUpApp();

test('after a start without a connection, a retry opens the onboarding step that the backend has stored', async () => {
  const member = await app.signInNewMember();
  await app.backend.sql(
    `insert into profiles (id, display_name, username, onboarding_step) values ($1, 'Ana', 'ana_ruiz', 2)`,
    [member.id],
  );
  app.goOffline();
  const { result, unmount } = renderHook(() => useStartupNavigation(0));
  await waitFor(() => expect(router.replace).toHaveBeenLastCalledWith('/auth-recovery'));

  app.goOnline();
  act(() => result.current.retry());
  await waitFor(() => expect(router.replace).toHaveBeenLastCalledWith('/(onboarding)/interests'));
  unmount();
});

test('a member who finishes onboarding in the tab of a sign-up link enters the app in the first tab too', async () => {
  const member = await app.signInNewMember();
  await app.backend.sql('insert into profiles (id, onboarding_step) values ($1, 1)', [member.id]);
  let endStartupRead = () => {};
  device.interceptNextRequest('/rest/v1/fan_passports', async (send) => {
    const answer = await send();
    await new Promise<void>((resolve) => (endStartupRead = resolve));
    return answer;
  });
  const { result, unmount } = renderHook(() => useStartupNavigation(0));
  await waitFor(() => expect(router.replace).toHaveBeenLastCalledWith('/(onboarding)/location-permission'));

  await app.backend.sql(
    `update profiles set display_name = 'Eva', username = 'eva_lund', onboarding_completed = true where id = $1`,
    [member.id],
  );
  act(() => device.setAppState('background'));
  act(() => device.setAppState('active'));
  const expectApp = () => {
    expect(result.current).toMatchObject({ mayEnterApp: true, hasOnboarding: false });
    expect(useProfileStore.getState().profile?.fanPassport.displayName).toBe('Eva');
  };
  await waitFor(expectApp);

  // The slow answer from before must change nothing.
  const startupRead = refreshUserBootstrap(member.id);
  endStartupRead();
  await act(() => startupRead);
  expectApp();
  unmount();
});

test('the navigation stack contains onboarding for a guest, but not for a member who has finished it', async () => {
  const member = await app.signInNewMember();
  await app.backend.sql(
    `insert into profiles (id, display_name, username, onboarding_completed) values ($1, 'Ben', 'ben_ode', true)`,
    [member.id],
  );
  jest.mocked(router.replace).mockClear();
  const { result, unmount } = renderHook(() => useStartupNavigation(0));
  await waitFor(() => expect(result.current).toMatchObject({ isReady: true, hasOnboarding: false }));
  expect(router.replace).not.toHaveBeenCalled();

  await act(app.signOut);
  await waitFor(() => expect(result.current.hasOnboarding).toBe(true));
  unmount();
});
