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

/** The name and username to show in a form: as typed so far, or else as answered. */
export function readIdentityDraft(state: OnboardingState) {
  return {
    displayName: state.typedDisplayName ?? state.displayName ?? '',
    handle: state.typedHandle ?? state.handle ?? '',
  };
}

export function onboardingStateNeedsBasics(
  { displayName, handle }: LocalIdentity,
  userId?: string | null,
): boolean {
  return !displayName?.trim() || !isValidUsernameFormat(handle, userId);
}

export function resolveNeedsIdentityBasicsAfterAuth({
  profile,
  localState,
  userId,
}: SignedInIdentity): boolean {
  const displayName = firstNonBlank(profile?.fanPassport.displayName, localState.displayName) ?? '';
  const handle = firstNonBlank(profile?.fanPassport.username, localState.handle) ?? '';
  return onboardingStateNeedsBasics({ displayName, handle }, profile?.id ?? userId);
}
