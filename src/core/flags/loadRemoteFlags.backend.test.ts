import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { startBackgroundSync } from '../backgroundSync';
import { MINUTE_MS } from '../time/durations';
import { loadRemoteFeatureFlags } from './loadRemoteFlags';
import { isRemoteFlagEnabled } from './remoteFlags';

const app = setUpApp();

test('flags load at start-up, survive a failed load, and reload on a later return to the foreground', async () => {
  await app.backend.sql(`insert into app_feature_flags (key, enabled) values ('realtime_comments', false)`);
  const stop = startBackgroundSync();
  await loadRemoteFeatureFlags();
  await loadRemoteFeatureFlags();
  expect(device.countRequests('app_feature_flags')).toBe(1);

  await app.backend.sql('delete from app_feature_flags');
  app.goOffline();
  await loadRemoteFeatureFlags(true);
  expect(isRemoteFlagEnabled('realtime_comments', true)).toBe(false);

  app.goOnline();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 6 * MINUTE_MS);
  device.setAppState('background');
  device.setAppState('active');
  await eventually(() => expect(isRemoteFlagEnabled('realtime_comments', true)).toBe(true));
  stop();
});
