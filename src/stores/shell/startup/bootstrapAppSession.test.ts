import { getAuthSession } from '@/core/session/sessionStore';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';

import { bootstrapAppSession, getLastAppBootstrapResult } from './bootstrapAppSession';

test('storage that never responds does not block the start, and callers share one run', async () => {
  jest.useFakeTimers();
  jest.spyOn(keyValueStorage, 'getItem').mockReturnValue(new Promise(() => undefined));

  const run = bootstrapAppSession();
  expect(bootstrapAppSession()).toBe(run);
  await jest.advanceTimersByTimeAsync(10_000);

  expect(await run).toEqual({ profileStatus: 'unavailable', onboardingCompleted: null });
  expect(getLastAppBootstrapResult()).toBe(await run);
  expect(getAuthSession()).toMatchObject({ isHydrated: true, isAuthenticated: false });
  expect([useLocaleStore.getState().hydrated, useOnboardingStore.getState().hydrated]).toEqual([true, true]);
});
