import { spawn } from 'node:child_process';
import { once } from 'node:events';

import { startBackend } from '@dev/backend/startBackend';
import { localSettings } from '@dev/localSettings';
import { loadCatalogPictures } from '@dev/sample-data/imagery';
import { loadSampleData } from '@dev/sample-data/runner/loadSampleData';
import { SAMPLE_HANDLES, SAMPLE_PASSWORD, sampleEmail } from '@dev/sample-data/runner/sampleAccounts';
import { bundleDir, ensureBundle, EXPO_CLI, EXPO_ENV } from '@dev/web/bundle';
import { openAppServer } from '@dev/web/serveApp';

import { runScript } from './lib/runScript';
import { readStartSettings } from './lib/startSettings';

let stopBackend = async () => {};

/**
 * An empty backend is like a new hosted project: it has the app's own pictures, but no content, and photos wait for
 * staff.
 */
async function startLocalBackend(port: number, appUrl: string, isEmpty: boolean) {
  console.log('Starting the local backend…');
  const backend = await startBackend({
    dataDir: isEmpty ? '.local/empty-backend' : '.local/backend',
    port,
    appOrigins: [appUrl, appUrl.replace('127.0.0.1', 'localhost')],
    sampleData: !isEmpty,
    functionEnv: isEmpty ? { AUTO_APPROVE_UPLOADS: 'false' } : undefined,
    scheduledJobs: true,
  });
  stopBackend = backend.stop;
  if (isEmpty) await loadSampleData(backend, [loadCatalogPictures]);

  return {
    settings: localSettings(backend),
    summary: [
      ...(isEmpty
        ? []
        : [`Sign in as   ${SAMPLE_HANDLES.map(sampleEmail).join(', ')}`, `Password     ${SAMPLE_PASSWORD}`]),
      `Mail and SMS ${backend.inboxUrl}`,
      `Staff review ${backend.reviewUrl}`,
    ],
  };
}

async function runWithHotReload(port: number, settings: Record<string, string>) {
  const expo = spawn(process.execPath, [EXPO_CLI, 'start', '--localhost', '--port', String(port)], {
    stdio: 'inherit',
    env: { ...process.env, ...EXPO_ENV, ...settings },
  });
  process.once('exit', () => expo.kill());
  await once(expo, 'exit');
}

async function stop() {
  await stopBackend();
  process.exit();
}

runScript(async () => {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => void stop());
  process.on('disconnect', () => void stop());

  const isHot = process.argv.includes('--hot');
  const { app, hostedUrl, appPort, backendPort } = readStartSettings();
  const server = await openAppServer(appPort);

  const [backend] = await Promise.all([
    hostedUrl
      ? { settings: {}, summary: [`Backend      ${hostedUrl}`] }
      : startLocalBackend(backendPort, server.url, process.argv.includes('--empty')),
    isHot || ensureBundle('web', () => console.log('Building the app (a minute or two the first time)…')),
  ]);
  const settings = { ...backend.settings, ...app };
  console.log(['', `Oravine      ${server.url}`, ...backend.summary, '', 'Press Ctrl-C to stop.'].join('\n'));

  if (!isHot) return server.serve(bundleDir('web'), settings);
  console.log('The app is built when you first open it, which takes a minute or two.');
  await server.stop();
  await runWithHotReload(appPort, settings);
  await stop();
});
