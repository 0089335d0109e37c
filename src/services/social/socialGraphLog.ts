import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { UnknownRecord } from '@/core/values/read';

export function logSocialGraphQuery(data: UnknownRecord): void {
  logFeatureEvent({
    feature: 'profile',
    event: '[PROFILE_SOCIAL_GRAPH_QUERY]',
    ...(data.error ? { level: 'warn' } : {}),
    data,
  });
}
