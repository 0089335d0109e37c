import { spawnBackend } from '@dev/backend/testing/spawnBackend';
import { localSettings } from '@dev/localSettings';
import { bundleDir, ensureBundle } from '@dev/web/bundle';
import { findChromium } from '@dev/web/findChromium';
import { openAppServer } from '@dev/web/serveApp';

export default async function startStack() {
  process.env.CHROMIUM_PATH = await findChromium();
  const server = await openAppServer(0);
  const [{ stop, ...backend }] = await Promise.all([
    spawnBackend({ appOrigins: [server.url], sampleData: true }),
    ensureBundle('web', () => console.log('Building the app…')),
  ]);
  server.serve(bundleDir('web'), localSettings(backend));

  process.env.ORAVINE_E2E_APP_URL = server.url;
  process.env.ORAVINE_E2E_BACKEND = JSON.stringify(backend);

  return async () => {
    await server.stop();
    await stop();
  };
}
