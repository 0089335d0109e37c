import { featureFlags } from '@config/featureFlags';

/**
 * Whether the app checks invitations itself, to explain a refusal early. The server refuses uninvited addresses in any
 * case.
 */
export function isBetaInviteOnlyEnabled(): boolean {
  return featureFlags.enableBetaInviteOnly;
}
