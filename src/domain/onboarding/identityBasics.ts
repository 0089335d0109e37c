import { firstNonBlank } from '@/core/text/trim';
import { isValidUsernameFormat } from '@/domain/profile/usernames';

import type { OnboardingState } from './onboardingState';

type LocalIdentity = Pick<OnboardingState, 'displayName' | 'handle'>;
type ProfileIdentity = { id: string; fanPassport: { displayName?: string; username?: string } };
type SignedInIdentity = {
  profile?: ProfileIdentity | null;
  localState: LocalIdentity;
  userId?: string | null;
};

/** A signed-in member is past the location step. */
const FIRST_STEP_AFTER_AUTH = 2;

export function onboardingStateNeedsBasics(
  { displayName, handle }: LocalIdentity,
  userId?: string | null,
): boolean {
  return !displayName?.trim() || !isValidUsernameFormat(handle, userId);
}

/** What the member entered before signing in fills whatever their profile still lacks. */
export function resolveNeedsIdentityBasicsAfterAuth({
  profile,
  localState,
  userId,
}: SignedInIdentity): boolean {
  const displayName = firstNonBlank(profile?.fanPassport.displayName, localState.displayName) ?? '';
  const handle = firstNonBlank(profile?.fanPassport.username, localState.handle) ?? '';
  return onboardingStateNeedsBasics({ displayName, handle }, profile?.id ?? userId);
}

export function resolveLaunchOnboardingStepAfterAuth(
  input: SignedInIdentity & { remoteStepNumber?: number | null },
): number {
  if (resolveNeedsIdentityBasicsAfterAuth(input)) return FIRST_STEP_AFTER_AUTH;
  return Math.max(input.remoteStepNumber || 0, FIRST_STEP_AFTER_AUTH);
}
