import { logFeatureEvent } from '@/core/telemetry/featureLog';

interface EventRouteStep {
  phase: string;
  eventId: string;
  source?: string | null;
  backendEventId?: string | null;
  found?: boolean | null;
  status?: string | null;
}

export function logEventRouteDev({ phase, eventId, ...step }: EventRouteStep): void {
  const { source = null, backendEventId = null, found = null, status = null } = step;
  logFeatureEvent({
    feature: 'event-route',
    event: phase,
    data: { source, eventId, backendEventId, found, status },
  });
}
