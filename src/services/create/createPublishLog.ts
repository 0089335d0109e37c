import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

/** Logs that an additional step failed after the event was stored. Publishing still succeeds. */
export function logCreatePublishDev(phase: string, eventId: string, error: unknown): void {
  const message = connectivityMessageFromUnknown(error);
  logFeatureEvent({ feature: 'create', event: 'publish', level: 'warn', data: { phase, eventId, message } });
}
