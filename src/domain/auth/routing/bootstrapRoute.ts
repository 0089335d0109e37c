import type { AuthSession } from '@/core/session/authSession';
import { resolveNeedsIdentityBasicsAfterAuth } from '@/domain/onboarding/identityBasics';
import { resolveOnboardingRouteForStep } from '@/domain/onboarding/onboardingSteps';
import type { Profile } from '@/domain/profile/profile';
import type { PlainHref } from '@/domain/shell/routeHref';

import { AUTH_ROUTES, DEFAULT_RESUME_STEP, type ProfileStatus } from './sessionRoutes';

export type AuthBootstrapDestination =
  | 'loading'
  | 'auth'
  | 'tabs'
  | 'recovery'
  | 'profile_repair'
  | 'onboarding_identity'
  | 'onboarding_resume';

export type AuthBootstrapDecision = { destination: AuthBootstrapDestination; href: PlainHref | null };

type AccountState = {
  session: AuthSession;
  profile: Profile | null;
  profileLoading: boolean;
  profileStatus?: ProfileStatus;
  profileBootstrapFailed: boolean;
  /** According to the backend. Null if unknown. */
  authoritativeOnboardingCompleted?: boolean | null;
  onboardingStep?: number;
};

export type AuthBootstrapInput = AccountState & {
  isSessionLoading: boolean;
  /** According to this device. */
  onboardingCompleted: boolean;
  hasDisplayName: boolean;
  hasUsername: boolean;
  isNewAccount?: boolean;
};

type RawState = AccountState & {
  authHydrated: boolean;
  onboarded: boolean;
  displayName?: string;
  username?: string;
};

const LOADING: AuthBootstrapDecision = { destination: 'loading', href: null };
const SIGN_IN: AuthBootstrapDecision = { destination: 'auth', href: AUTH_ROUTES.signIn };
const TABS: AuthBootstrapDecision = { destination: 'tabs', href: AUTH_ROUTES.tabs };
const RECOVERY: AuthBootstrapDecision = { destination: 'recovery', href: AUTH_ROUTES.recovery };
const REPAIR: AuthBootstrapDecision = { destination: 'profile_repair', href: AUTH_ROUTES.profileRepair };
const IDENTITY: AuthBootstrapDecision = { destination: 'onboarding_identity', href: AUTH_ROUTES.identity };

function findOwnProfile({ session, profile }: AccountState): Profile | null {
  return session.userId && profile?.id === session.userId ? profile : null;
}

function resumeAt(step: number): AuthBootstrapDecision {
  return { destination: 'onboarding_resume', href: resolveOnboardingRouteForStep(step) };
}

function decideFromBackend(input: AuthBootstrapInput): AuthBootstrapDecision {
  const { authoritativeOnboardingCompleted, isNewAccount, onboardingStep = 0 } = input;
  if (authoritativeOnboardingCompleted !== false) return TABS;
  if (!isNewAccount && !onboardingStep) return TABS;

  const resume = resumeAt(Math.max(onboardingStep, 1));
  return resume.href === AUTH_ROUTES.identity ? IDENTITY : resume;
}

export function resolveAuthBootstrapRoute(input: AuthBootstrapInput): AuthBootstrapDecision {
  const { profileStatus, onboardingCompleted } = input;
  if (input.isSessionLoading) return LOADING;
  if (!input.session.isHydrated || !input.session.isAuthenticated) return SIGN_IN;
  if (profileStatus === 'loading' || (input.profileLoading && !profileStatus)) return LOADING;

  const isEstablishedOnDevice = onboardingCompleted && findOwnProfile(input) !== null;
  if (profileStatus === 'unavailable') return isEstablishedOnDevice ? TABS : RECOVERY;
  if (profileStatus === 'missing' && input.isNewAccount) return IDENTITY;
  if (profileStatus === 'missing') return isEstablishedOnDevice ? TABS : REPAIR;
  if (input.profileBootstrapFailed) return REPAIR;
  if (profileStatus === 'found') return decideFromBackend(input);

  if (isEstablishedOnDevice) return TABS;
  if (!input.hasDisplayName || !input.hasUsername) return IDENTITY;
  return onboardingCompleted ? TABS : resumeAt(Math.max(input.onboardingStep ?? 0, DEFAULT_RESUME_STEP));
}

export function buildAuthBootstrapInput(raw: RawState): AuthBootstrapInput {
  const { authHydrated, onboarded, displayName, username, ...account } = raw;
  const { session } = account;
  const profile = findOwnProfile(account);
  const hasIdentity = !resolveNeedsIdentityBasicsAfterAuth({
    profile,
    localState: { displayName, handle: username },
  });
  const isUnconfirmedGuest = session.resolution === 'recovering' && !session.isAuthenticated;

  return {
    ...account,
    profile,
    isSessionLoading: !authHydrated || !session.isHydrated || isUnconfirmedGuest,
    onboardingCompleted: onboarded,
    hasDisplayName: hasIdentity,
    hasUsername: hasIdentity,
  };
}
