import { featureFlags } from '@config/featureFlags';

import { confirmedMemberId } from '@/core/session/confirmedMember';

export function isDmsFeatureEnabled(): boolean {
  return featureFlags.enableDms;
}

export function canUseRealDms(): boolean {
  return isDmsFeatureEnabled() && confirmedMemberId() !== null;
}
