import {
  trackOnboardingCompleted,
  trackOnboardingDraftSyncFailed,
  trackOnboardingDraftSyncSucceeded,
} from '@/core/analytics/events';
import { createInFlight } from '@/core/async/inFlight';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { captureAccount, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { captureError, captureMessage } from '@/core/telemetry/captureError';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { AuthBootstrapTimeoutError, withAuthBootstrapTimeout } from '@/domain/auth/bootstrapTimeout';
import { onboardingStateNeedsBasics } from '@/domain/onboarding/identityBasics';
import {
  backendFanPassportLooksEmpty,
  onboardingStateHasFanPassportSelections,
} from '@/domain/onboarding/onboardingProfileMerge';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import { needsOtherName } from '@/domain/profile/nameRefusals';
import type { Profile } from '@/domain/profile/profile';
import {
  claimGuestOnboardingDraft,
  clearGuestOnboardingDraft,
  isGuestDraftPendingFor,
  loadGuestOnboardingDraft,
  recordGuestDraftSyncFailure,
} from '@/services/onboarding/guestDraft';
import { logProfileSync } from '@/services/profile/profileWrites';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { saveOnboardingProfileToBackend } from './onboardingProfileSave';
import { useOnboardingStore } from './useOnboardingStore';

export type GuestDraftSyncResult = {
  synced: boolean;
  reason:
    | 'not_real_session'
    | 'no_draft'
    | 'claimed_by_other_account'
    | 'handle_taken'
    | 'save_failed'
    | 'synced';
  errorCode?: string;
};

export const GUEST_DRAFT_RETRY_MIN_INTERVAL_MS = MINUTE_MS;
const RETRY_TIMEOUT_MS = 15 * SECOND_MS;
const INTERESTS_STEP = 2;
const IDENTITY_STEP = 3;
const HANDLE_TAKEN = 'username_taken';

const SUPERSEDED: GuestDraftSyncResult = { synced: false, reason: 'save_failed', errorCode: 'AUTH_REQUIRED' };

const syncs = createInFlight<GuestDraftSyncResult>();
let lastRetryAt = -Infinity;

/** Returns the error code if saving failed, or null. */
async function saveDraft(
  state: OnboardingState,
  markOnboardingComplete: boolean,
  timeoutMs?: number,
): Promise<string | null> {
  const save = saveOnboardingProfileToBackend({
    onboardingState: state,
    mergeWithExistingProfile: true,
    markOnboardingComplete,
    isGuestDraft: true,
  });
  try {
    const result = await (timeoutMs
      ? withAuthBootstrapTimeout(save, timeoutMs, 'syncGuestOnboardingDraft')
      : save);
    if (result.ok) return null;
    return needsOtherName(result.error.message) ? HANDLE_TAKEN : result.error.code;
  } catch (error) {
    return error instanceof AuthBootstrapTimeoutError ? 'TIMEOUT' : 'EXCEPTION';
  }
}

async function reportFailure(attempt: number, errorCode: string): Promise<GuestDraftSyncResult> {
  await recordGuestDraftSyncFailure(errorCode);
  trackOnboardingDraftSyncFailed(attempt, errorCode);
  captureMessage(`onboarding_draft_sync_failed:${errorCode}`, 'SUPABASE_ERROR', {
    feature: 'onboarding',
    action: 'sync_guest_draft',
  });
  return { synced: false, reason: 'save_failed', errorCode };
}

async function sync(userId: string, timeoutMs?: number): Promise<GuestDraftSyncResult> {
  const account = captureAccount();
  const claim = await claimGuestOnboardingDraft(userId);
  if (!account.isCurrent()) return SUPERSEDED;
  if (claim.kind !== 'claimed')
    return { synced: false, reason: claim.kind === 'none' ? 'no_draft' : claim.kind };

  const { state } = claim;
  const attempt = claim.syncAttempts + 1;
  const needsBasics = onboardingStateNeedsBasics(state);
  const isComplete = Boolean(state.completedAt) && !needsBasics;

  const errorCode = await saveDraft(state, isComplete, timeoutMs);
  if (!account.isCurrent()) return SUPERSEDED;
  if (errorCode && errorCode !== HANDLE_TAKEN) return reportFailure(attempt, errorCode);

  await clearGuestOnboardingDraft();
  if (!account.isCurrent()) return SUPERSEDED;

  const onboarding = useOnboardingStore.getState();
  const resumeAt = (stepNumber: number) =>
    onboarding.applyRemoteOnboardingStatus({ completed: false, stepNumber, userId });
  if (errorCode) {
    // A retry can't help, because the handle is taken or the name refused. Return to the identity step, where the
    // member picks another.
    useOnboardingStore.setState({ state: { ...state, completedAt: undefined } });
    resumeAt(IDENTITY_STEP);
    return { synced: false, reason: 'handle_taken' };
  }

  trackOnboardingDraftSyncSucceeded(attempt);
  if (isComplete) {
    onboarding.completeOnboarding();
    trackOnboardingCompleted();
  } else {
    resumeAt(needsBasics ? INTERESTS_STEP : Math.max(state.currentStep, INTERESTS_STEP));
  }
  useProfileStore.setState({ hasUnsavedChanges: false, lastSavedLabel: 'Saved and synced' });
  return { synced: true, reason: 'synced' };
}

export async function syncGuestOnboardingDraftAfterSignIn({
  timeoutMs,
}: { timeoutMs?: number } = {}): Promise<GuestDraftSyncResult> {
  const userId = resolveAuthSessionUserIdFromStore();
  if (!userId) return { synced: false, reason: 'not_real_session' };
  return syncs.run(String(captureAccount().generation), () => sync(userId, timeoutMs));
}

export async function retryPendingGuestDraftSync(now = Date.now()): Promise<GuestDraftSyncResult | null> {
  const { userId, generation } = captureAccount();
  if (!isGuestDraftPendingFor(userId)) return null;

  if (!syncs.get(String(generation))) {
    if (now - lastRetryAt < GUEST_DRAFT_RETRY_MIN_INTERVAL_MS) return null;
    lastRetryAt = now;
  }
  return syncGuestOnboardingDraftAfterSignIn({ timeoutMs: RETRY_TIMEOUT_MS }).catch((error: unknown) => {
    captureError(error, { feature: 'onboarding', source: 'retryPendingGuestDraftSync' });
    return null;
  });
}

export async function repairMissingFanPassportFromLocal(
  profile: Profile | null,
): Promise<{ repaired: boolean; reason: string }> {
  if (!backendFanPassportLooksEmpty(profile)) return { repaired: false, reason: 'backend_has_data' };
  if (!isBackendWritesEnabled()) return { repaired: false, reason: 'writes_disabled' };
  if (!resolveAuthSessionUserIdFromStore()) return { repaired: false, reason: 'not_authenticated' };

  const draft = await loadGuestOnboardingDraft();
  if (draft && onboardingStateHasFanPassportSelections(draft)) {
    logProfileSync('repair fanPassport', { source: 'guest_draft' });
    const { synced, reason } = await syncGuestOnboardingDraftAfterSignIn();
    // If the draft belongs to another account, this member's own answers may still be in the onboarding store.
    if (reason !== 'claimed_by_other_account') return { repaired: synced, reason };
  }

  const { state, onboarded } = useOnboardingStore.getState();
  if (!onboardingStateHasFanPassportSelections(state))
    return { repaired: false, reason: 'no_local_selections' };

  logProfileSync('repair fanPassport', { source: 'onboarding_store' });
  const { ok } = await saveOnboardingProfileToBackend({
    onboardingState: state,
    mergeWithExistingProfile: true,
    markOnboardingComplete: onboarded,
  });
  return { repaired: ok, reason: ok ? 'onboarding_store' : 'save_failed' };
}
