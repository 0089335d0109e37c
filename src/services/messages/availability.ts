import { featureFlags } from '@config/featureFlags';

import { confirmedMemberId } from '@/core/session/confirmedMember';

export function isDmsFeatureEnabled(): boolean {
  return featureFlags.enableDms;
}

/** Whether direct messages are enabled and a member is signed in. */
export function canUseRealDms(): boolean {
  return isDmsFeatureEnabled() && confirmedMemberId() !== null;
}
