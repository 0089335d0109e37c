import {
  trackOnboardingCompleted,
  trackOnboardingCompletionAttempted,
  trackOnboardingValidationFailed,
} from '@/core/analytics/events';
import { type CapturedAccount, captureAccount } from '@/core/session/account';
import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthSession } from '@/core/session/sessionStore';
import { captureMessage } from '@/core/telemetry/captureError';
import { nowIso } from '@/core/time/instants';
import { onboardingStateNeedsBasics } from '@/domain/onboarding/identityBasics';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import { needsOtherName } from '@/domain/profile/nameRefusals';
import { saveGuestOnboardingDraft } from '@/services/onboarding/guestDraft';

import { applyOnboardingToProfile } from './applyOnboardingToProfile';
import { saveOnboardingProfileToBackend } from './onboardingProfileSave';
import { useOnboardingStore } from './useOnboardingStore';

const SURFACE = 'fan-passport-preview';

export type OnboardingBlock =
  | 'identity_required'
  | 'city_required'
  | 'handle_taken'
  | 'guest_draft_save_failed'
  | 'backend_save_failed';

type Outcome = 'completed' | 'account_changed' | OnboardingBlock;

function refuse(block: OnboardingBlock): OnboardingBlock {
  trackOnboardingValidationFailed(SURFACE, block);
  return block;
}

function reportBlock(reason: string, cause: unknown): void {
  captureMessage(
    `onboarding_completion_blocked:${reason}`,
    'DATA_SHAPE_INVALID',
    { feature: 'onboarding', action: 'complete', surface: SURFACE },
    cause,
  );
}

/** The next member to sign in gets these answers. */
async function completeSignedOutOnboarding(
  state: OnboardingState,
  account: CapturedAccount,
): Promise<Outcome> {
  await saveGuestOnboardingDraft({ ...state, completedAt: state.completedAt ?? nowIso() });
  if (!account.isCurrent() || hasRealBackendSession(getAuthSession())) return 'account_changed';

  useOnboardingStore.getState().completeOnboarding();
  return 'completed';
}

async function completeSignedInOnboarding(
  state: OnboardingState,
  account: CapturedAccount,
): Promise<Outcome> {
  const saved = await saveOnboardingProfileToBackend({
    onboardingState: state,
    mergeWithExistingProfile: true,
  });
  if (!account.isCurrent()) return 'account_changed';
  if (!saved.ok) {
    if (needsOtherName(saved.error.message)) return refuse('handle_taken');
    reportBlock(`backend_save_failed:${saved.error.code}`, saved.error.cause);
    return refuse('backend_save_failed');
  }

  // Ignore errors here. The backend already has the answers, and the app gets them when it next loads the profile.
  await applyOnboardingToProfile().catch(() => {});
  if (!account.isCurrent()) return 'account_changed';

  useOnboardingStore.getState().completeOnboarding();
  trackOnboardingCompleted();
  return 'completed';
}

export async function finishOnboarding(): Promise<Outcome> {
  trackOnboardingCompletionAttempted();
  const account = captureAccount();
  const isSignedIn = hasRealBackendSession(getAuthSession());
  const { state } = useOnboardingStore.getState();

  if (onboardingStateNeedsBasics(state, account.userId)) return refuse('identity_required');
  if (!state.cityKey?.trim()) return refuse('city_required');

  try {
    return await (isSignedIn ? completeSignedInOnboarding : completeSignedOutOnboarding)(state, account);
  } catch (error) {
    if (!account.isCurrent()) return 'account_changed';
    reportBlock(isSignedIn ? 'backend_save_failed:EXCEPTION' : 'guest_draft_save_failed', error);
    return refuse(isSignedIn ? 'backend_save_failed' : 'guest_draft_save_failed');
  }
}
