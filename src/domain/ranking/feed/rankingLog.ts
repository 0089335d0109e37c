import { type DataSyncEntry, logDataSync } from '@/core/telemetry/dataSyncLog';

import { type DiscoveryBucketCounts, formatDiscoveryBucketCounts } from '../buckets';
import { summarizeUserDiscoveryWeights, type UserDiscoveryWeights } from '../taste/userWeights';

export function logPersonalizedDiscoverySync(
  surface: string,
  dbRows: number,
  weights: UserDiscoveryWeights,
  result: {
    items: readonly unknown[];
    bucketCounts: DiscoveryBucketCounts;
    topCategories: DiscoveryBucketCounts;
  },
  source: string,
  extra: DataSyncEntry['extra'] = {},
): void {
  const counts = { dbRows, renderedItems: result.items.length, source };
  logDataSync({
    feature: 'personalized_discovery',
    ...counts,
    extra: {
      surface,
      userWeights: JSON.stringify(summarizeUserDiscoveryWeights(weights)),
      buckets: formatDiscoveryBucketCounts(result.bucketCounts),
      ...extra,
    },
  });
  logDataSync({
    feature: `${surface}_personalized`,
    ...counts,
    extra: {
      topCategories: JSON.stringify(result.topCategories),
      hasPreferences: weights.hasPreferences,
      upForRandom: weights.upForRandom,
      ...extra,
    },
  });
}
