import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { isCurrentSessionOwner, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { withAuthBootstrapTimeout } from '@/domain/auth/bootstrapTimeout';
import type { ResumedHref } from '@/domain/auth/pendingAction';
import {
  type PostAuthRoutingSnapshot,
  resolveNavigationAfterAuthSuccess,
} from '@/domain/auth/routing/postAuthNavigation';
import { AUTH_ROUTES, resolvePostAuthProfileRoute } from '@/domain/auth/routing/sessionRoutes';
import { fillAddress, type RouteHref } from '@/domain/shell/routeHref';
import { consumeAuthIntent, hydrateAuthIntent } from '@/services/auth/authIntent';
import { logAuthPhase } from '@/services/auth/authLog';
import { ensureUserProfile } from '@/services/auth/ensureUserProfile';
import { hasRecoverySessionEstablished } from '@/services/auth/recovery/recoveryFlags';
import { isGuestDraftPendingFor } from '@/services/onboarding/guestDraft';
import {
  fetchRemoteOnboardingStatus,
  type RemoteOnboardingStatus,
} from '@/services/onboarding/remoteOnboardingStatus';
import { forgetReturnTarget, rememberReturnTarget } from '@/services/shell/navigation/returnTarget';
import { applyOnboardingToProfile } from '@/stores/onboarding/applyOnboardingToProfile';
import { syncGuestOnboardingDraftAfterSignIn } from '@/stores/onboarding/guestDraftSync';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { applyRemoteProfileIdentityToStore } from '@/stores/profile/installProfile';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { resumeActionOfNewMember, resumePendingAction } from './resumePendingAction';

export type AuthCompletionResult = {
  route: RouteHref | null;
  profileBootstrapFailed: boolean;
  profileBootstrapErrorCode?: string;
  profileBootstrapMessage?: string;
  /** The account changed meanwhile: the caller must not navigate. */
  superseded?: true;
};

export type AuthCompletionScope = { userId: string; isCurrent: () => boolean };

export const SUPERSEDED_COMPLETION: AuthCompletionResult = {
  route: null,
  profileBootstrapFailed: false,
  superseded: true,
};

const STEP_TIMEOUT_MS = 12 * SECOND_MS;
const HANDLE_TAKEN_ROUTE = `${AUTH_ROUTES.identity}?handle=taken` as const;

export function hasUsableCachedEstablishedAccount(): boolean {
  return (
    resolveAuthSessionUserIdFromStore() !== null &&
    useOnboardingStore.getState().onboarded &&
    isCurrentSessionOwner(useProfileStore.getState().profile?.id)
  );
}

/** A member whose account is already cached on this device still enters the app. */
export function failCompletion(
  profileBootstrapErrorCode?: string,
  profileBootstrapMessage?: string,
): AuthCompletionResult {
  const profileStatus = hasUsableCachedEstablishedAccount() ? 'found' : 'unavailable';
  const { route, profileBootstrapFailed } = resolvePostAuthProfileRoute({
    sessionExists: true,
    profileStatus,
  });
  return { route, profileBootstrapFailed, profileBootstrapErrorCode, profileBootstrapMessage };
}

export function capturePostAuthRoutingSnapshot(remote?: RemoteOnboardingStatus): PostAuthRoutingSnapshot {
  const { profile, isLoading } = useProfileStore.getState();
  const { onboarded, state } = useOnboardingStore.getState();
  // The remote status has the names before the profile has loaded.
  const displayName = state.displayName || remote?.displayName;
  const handle = state.handle || remote?.username;
  return {
    session: getAuthSession(),
    profile,
    profileLoading: isLoading,
    onboarded,
    localState: { ...state, displayName, handle },
  };
}

export function applyRemoteSessionState(remote: RemoteOnboardingStatus, userId: string): void {
  if (!remote.profileLoaded) return;
  useOnboardingStore.getState().applyRemoteOnboardingStatus({ ...remote, userId });
  applyRemoteProfileIdentityToStore(userId, remote);
}

/** Returns whether the guest's handle turned out to be taken. */
async function settleOnboarding(
  remote: RemoteOnboardingStatus,
  { userId, isCurrent }: AuthCompletionScope,
): Promise<boolean> {
  // For an account that is still onboarding, the guest's draft decides the first screen.
  const draft = remote.completed
    ? null
    : await syncGuestOnboardingDraftAfterSignIn({ timeoutMs: STEP_TIMEOUT_MS });
  if (!isCurrent() || draft?.synced) return false;
  if (draft?.reason === 'handle_taken') return true;

  // If the guest's finished answers are only waiting for a retry, don't ask for them again.
  if (draft && isGuestDraftPendingFor(userId)) useOnboardingStore.getState().completeOnboarding();
  else applyRemoteSessionState(remote, userId);
  return false;
}

function scheduleSecondaryAuthSyncAfterNavigate(
  remote: RemoteOnboardingStatus,
  { isCurrent }: AuthCompletionScope,
): void {
  async function sync(): Promise<void> {
    await useProfileStore.getState().loadProfile();
    if (!isCurrent() || !remote.completed) return;

    const { reason } = await syncGuestOnboardingDraftAfterSignIn();
    if (isCurrent() && reason !== 'synced' && reason !== 'save_failed') await applyOnboardingToProfile();
  }
  sync().catch((error: unknown) =>
    logAuthPhase('completeSession secondary sync failed', { message: connectivityMessageFromUnknown(error) }),
  );
}

function decideFirstRoute(
  userId: string,
  remote: RemoteOnboardingStatus,
  isHandleTaken: boolean,
  actionRoute: ResumedHref | null,
): RouteHref | null {
  // Ignore the recovery intent if no recovery session exists: the member asked for a reset, then remembered their
  // password.
  const intent = consumeAuthIntent();
  const authIntent = intent === 'password_recovery' && !hasRecoverySessionEstablished(userId) ? null : intent;
  const byProfile = resolvePostAuthProfileRoute({
    sessionExists: true,
    profileStatus: remote.profileStatus,
    authIntent,
  });
  if (byProfile.reason !== 'enter_app') return byProfile.route;
  if (isHandleTaken) return HANDLE_TAKEN_ROUTE;

  // Even a new account without a name has a profile row by now. So finding a profile isn't enough to open the app.
  const snapshot = capturePostAuthRoutingSnapshot(remote);
  const overrideRoute = snapshot.onboarded ? actionRoute : null;
  return resolveNavigationAfterAuthSuccess({ snapshot, overrideRoute, remoteOnboardingStatus: remote });
}

export async function bootstrapAccount(scope: AuthCompletionScope): Promise<AuthCompletionResult> {
  const { userId, isCurrent } = scope;
  const [row] = await Promise.all([
    ensureUserProfile(),
    hydrateAuthIntent(),
    useOnboardingStore.getState().hydrate(),
  ]);
  if (!isCurrent()) return SUPERSEDED_COMPLETION;
  if (!row.ok) return failCompletion(row.errorCode, row.message);

  const remote = await withAuthBootstrapTimeout(
    fetchRemoteOnboardingStatus(),
    STEP_TIMEOUT_MS,
    'fetchRemoteOnboardingStatus',
  );
  if (!isCurrent()) return SUPERSEDED_COMPLETION;
  if (remote.profileStatus === 'unavailable') return failCompletion('profile_unavailable');

  const isHandleTaken = await settleOnboarding(remote, scope);
  if (!isCurrent()) return SUPERSEDED_COMPLETION;
  const { onboarded } = useOnboardingStore.getState();
  const actionRoute = await (onboarded ? resumePendingAction : resumeActionOfNewMember)(isCurrent);
  if (!isCurrent()) return SUPERSEDED_COMPLETION;

  scheduleSecondaryAuthSyncAfterNavigate(remote, scope);

  const route = decideFirstRoute(userId, remote, isHandleTaken, actionRoute);
  // A new member finishes onboarding first. The app opens this route when they reach the tabs.
  if (actionRoute && route !== actionRoute) {
    await rememberReturnTarget(fillAddress(actionRoute.pathname, actionRoute.params));
  } else if (actionRoute) {
    await forgetReturnTarget().catch(() => undefined);
  }
  return { route, profileBootstrapFailed: false };
}
