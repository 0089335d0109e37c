import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';

import { useOnboardingStore } from './useOnboardingStore';

const app = setUpApp();

it('fills the interests from the waitlist when a member signs in on a fresh device', async () => {
  const member = await app.backend.createMember({ userMetadata: { interests: ['Music', 'Food & Drink'] } });
  await useOnboardingStore.getState().hydrate();

  await app.signIn(member);

  await eventually(() => {
    expect(useOnboardingStore.getState().state.selectedInterests.map(({ id }) => id)).toEqual([
      'music',
      'food',
    ]);
  });
});
