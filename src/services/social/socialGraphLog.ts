import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { UnknownRecord } from '@/core/values/read';

/** All reads of follows and their counts are logged under one label. Data with an `error` is logged as a warning. */
export function logSocialGraphQuery(data: UnknownRecord): void {
  logFeatureEvent({
    feature: 'profile',
    event: '[PROFILE_SOCIAL_GRAPH_QUERY]',
    ...(data.error ? { level: 'warn' } : {}),
    data,
  });
}
