import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

/** Logs that an additional step failed. The event itself was stored before, so the action still succeeds. */
export function logCreatePublishDev(phase: string, eventId: string, error: unknown): void {
  const message = connectivityMessageFromUnknown(error);
  logFeatureEvent({ feature: 'create', event: 'publish', level: 'warn', data: { phase, eventId, message } });
}
