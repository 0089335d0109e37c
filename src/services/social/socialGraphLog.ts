import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { UnknownRecord } from '@/core/values/read';

/** Every read of follows and their counts logs under one label. Data with an `error` is a warning. */
export function logSocialGraphQuery(data: UnknownRecord): void {
  logFeatureEvent({
    feature: 'profile',
    event: '[PROFILE_SOCIAL_GRAPH_QUERY]',
    ...(data.error ? { level: 'warn' } : {}),
    data,
  });
}
