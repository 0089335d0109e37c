import { ANA_ID, BEN_ID } from '@dev/testing/session';

import { signedOutResolvedSession, signedOutUnconfirmedSession } from '@/core/session/authSession';
import { buildEmptyProfileSkeleton } from '@/domain/profile/profileShape';

import { buildAuthBootstrapInput, resolveAuthBootstrapRoute } from './bootstrapRoute';

type State = Parameters<typeof buildAuthBootstrapInput>[0];

const SIGNED_IN: State = {
  authHydrated: true,
  session: { ...signedOutResolvedSession, isAuthenticated: true, userId: ANA_ID },
  profile: null,
  profileLoading: false,
  profileBootstrapFailed: false,
  onboarded: false,
};
const known = (id: string) => ({ onboarded: true, profile: buildEmptyProfileSkeleton(id) });
const unfinished = { profileStatus: 'found', authoritativeOnboardingCompleted: false } as const;

test.each<[Partial<State>, string]>([
  [{ session: signedOutUnconfirmedSession }, 'loading'],
  [{ session: signedOutResolvedSession }, 'auth'],
  [{ profileStatus: 'unavailable', ...known(ANA_ID) }, 'tabs'],
  [{ profileStatus: 'unavailable', ...known(BEN_ID) }, 'recovery'],
  [{ profileStatus: 'missing' }, 'profile_repair'],
  [{}, 'onboarding_identity'],
  [{ displayName: 'Ana', username: 'ana_lopez' }, 'onboarding_resume'],
  [{ ...unfinished, onboardingStep: 2 }, 'onboarding_resume'],
  [{ ...unfinished, onboardingStep: 3 }, 'onboarding_identity'],
  [unfinished, 'tabs'],
])('the session and the profile decide which screen opens at startup (%#)', (state, destination) => {
  const input = buildAuthBootstrapInput({ ...SIGNED_IN, ...state });
  expect(resolveAuthBootstrapRoute(input).destination).toBe(destination);
});
