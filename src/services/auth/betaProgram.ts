import { featureFlags } from '@config/featureFlags';

/** Whether the app explains a refusal beforehand. The server keeps uninvited addresses out by itself. */
export function isBetaInviteOnlyEnabled(): boolean {
  return featureFlags.enableBetaInviteOnly;
}
