import { featureFlags } from '@config/featureFlags';

import { confirmedMemberId } from '@/core/session/confirmedMember';

export function isDmsFeatureEnabled(): boolean {
  return featureFlags.enableDms;
}

/** The build has direct messages, and a member is signed in. */
export function canUseRealDms(): boolean {
  return isDmsFeatureEnabled() && confirmedMemberId() !== null;
}
