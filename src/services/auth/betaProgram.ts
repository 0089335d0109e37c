import { featureFlags } from '@config/featureFlags';

/**
 * Whether the app checks invitations itself, to explain a refusal early. The server has a setting of its own for this.
 */
export function isBetaInviteOnlyEnabled(): boolean {
  return featureFlags.enableBetaInviteOnly;
}
