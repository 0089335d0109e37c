import { backendSettings } from '@config/backend';
import { device } from '@dev/testing/device';

import { formatBuildInfoLabel, getBuildInfo } from './buildInfo';

test.each([
  ['https://abcd.Supabase.co', 'abcd'],
  ['https://abcd.supabase.co.example.com', 'unknown'],
  ['http://127.0.0.1:54321', 'unknown'],
])('the Supabase project of %s is %s', (url, projectRef) => {
  backendSettings.url = url;
  expect(getBuildInfo().supabaseProjectRef).toBe(projectRef);
});

test("the build label contains a short commit id, and the app's version if the runtime version is a policy", () => {
  device.appConfig = {
    version: '2.1.0',
    runtimeVersion: { policy: 'appVersion' },
    extra: { buildCommit: '0123456789' },
  };
  expect(formatBuildInfoLabel()).toBe('Build: 2.1.0 (42) · Commit: 0123456 · RT: 2.1.0 · Env: production');
});
