import { setSignedInUser } from '@dev/testing/session';

import { buildDefaultOnboardingState, type OnboardingState } from '@/domain/onboarding/onboardingState';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { finishOnboarding } from './finishOnboarding';
import { useOnboardingStore } from './useOnboardingStore';

function answer(changes: Partial<OnboardingState> = {}) {
  const answers = { displayName: 'Noor', handle: 'noor_h', cityKey: 'miami-fl-us', ...changes };
  useOnboardingStore.setState({ onboarded: false, state: { ...buildDefaultOnboardingState(), ...answers } });
}

beforeEach(() => setSignedInUser(null));

it.each([
  [{ displayName: '  ', cityKey: '' }, 'identity_required'],
  [{ handle: 'abc' }, 'identity_required'],
  [{ cityKey: ' ' }, 'city_required'],
])('with %j, finishing onboarding is refused as %s', async (changes, block) => {
  answer(changes);
  expect(await finishOnboarding()).toBe(block);
  expect(useOnboardingStore.getState().onboarded).toBe(false);
});

it('lets a guest try again when the draft cannot be written', async () => {
  answer();
  jest.spyOn(keyValueStorage, 'setItem').mockRejectedValueOnce(new Error('disk full'));

  expect(await finishOnboarding()).toBe('guest_draft_save_failed');
  expect(useOnboardingStore.getState().onboarded).toBe(false);
  expect(await finishOnboarding()).toBe('completed');
});
