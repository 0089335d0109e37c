import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

/** A step beside the event's own row failed, which is no reason to fail the publish. */
export function logCreatePublishDev(phase: string, eventId: string, error: unknown): void {
  const message = connectivityMessageFromUnknown(error);
  logFeatureEvent({ feature: 'create', event: 'publish', level: 'warn', data: { phase, eventId, message } });
}
