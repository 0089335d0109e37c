import { featureFlags } from '@config/featureFlags';

import { getPosthogClient, trackEvent } from '@/core/analytics/trackEvent';
import { singleFlight } from '@/core/async/inFlight';
import { getBuildInfo } from '@/core/build/buildInfo';
import { getPlatformName } from '@/platform/app/appInfo';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const FIRST_OBSERVED_OPEN_KEY = '@oravine/analytics_first_observed_open_v1';

export function firstObservedOpenEnabled(): boolean {
  return (
    featureFlags.enableAnalytics &&
    getPosthogClient() !== null &&
    featureFlags.enableAcquisitionFirstObservedOpen
  );
}

export const recordFirstObservedOpen = singleFlight(async () => {
  try {
    if (!firstObservedOpenEnabled()) return;
    if ((await keyValueStorage.getItem(FIRST_OBSERVED_OPEN_KEY)) === '1') return;

    const { version, buildNumber } = getBuildInfo();
    trackEvent('app_first_observed_open', {
      platform: getPlatformName(),
      app_version: version,
      build_number: buildNumber,
      event_schema_version: 1,
    });
    await keyValueStorage.setItem(FIRST_OBSERVED_OPEN_KEY, '1');
  } catch {
    // A failure of analytics is not reported as an error.
  }
});
