import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';

import type * as Links from '@config/links';

import { splitStartScript } from './splitStartScript';

export const PLATFORMS = ['web', 'android', 'ios'] as const;
export type Platform = (typeof PLATFORMS)[number];

export const EXPO_CLI = 'node_modules/expo/bin/cli';
export const EXPO_ENV = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1' };

const SOURCES = [
  'routes',
  'src',
  'design',
  'i18n',
  'config',
  'assets',
  'public',
  '.env',
  'app.config.ts',
  'metro.config.js',
  'dev/web',
  'package-lock.json',
];

export function bundleDir(platform: Platform) {
  return join('dist', platform);
}

export async function ensureBundle(platform: Platform, onBuild?: () => void) {
  const stampFile = join('dist', `${platform}.stamp`);
  const stamp = fingerprintSources();
  const isFresh = existsSync(stampFile) && readFileSync(stampFile, 'utf8') === stamp;
  if (isFresh && existsSync(bundleDir(platform))) return;

  onBuild?.();
  await exportBundle(platform);
  if (platform === 'web') addSharePicture(join(bundleDir(platform), 'index.html'));
  writeFileSync(stampFile, stamp);
}

export async function exportBundle(platform: Platform, dir = bundleDir(platform), env = {}) {
  const args = [EXPO_CLI, 'export', '--platform', platform, '--output-dir', dir];
  const expo = spawn(process.execPath, args, {
    env: { ...process.env, ...EXPO_ENV, ...env, NODE_ENV: 'production' },
  });
  const stopExpo = () => expo.kill();
  process.once('exit', stopExpo);

  let output = '';
  for (const stream of [expo.stdout, expo.stderr]) stream.on('data', (chunk) => (output += chunk));
  const [exitCode] = await once(expo, 'close');
  process.off('exit', stopExpo);
  if (exitCode !== 0) throw new Error(`${output.trim()}\n\nThe ${platform} bundle did not build.`);
  if (platform === 'web') splitStartScript(dir);
}

/** Apps that show a link preview run no scripts, so the picture's full URL must be in the page itself. */
function addSharePicture(pageFile: string) {
  // Load this only now, because it needs the settings from `.env`. Use `require`, because Playwright doesn't compile
  // TypeScript that is loaded with `import()`.
  const { DEFAULT_ORAVINE_EVENT_OG_IMAGE }: typeof Links = createRequire(__filename)('@config/links');
  const tags = `<meta property="og:image" content="${DEFAULT_ORAVINE_EVENT_OG_IMAGE}" /><meta name="twitter:card" content="summary_large_image" />`;
  writeFileSync(
    pageFile,
    readFileSync(pageFile, 'utf8').replace('</head>', () => `${tags}</head>`),
  );
}

function fingerprintSources() {
  const hash = createHash('sha256');
  for (const file of SOURCES.filter(existsSync).flatMap(listFiles)) {
    if (!/\.test\.tsx?$/.test(file)) hash.update(file).update(readFileSync(file));
  }
  for (const name of Object.keys(process.env).sort()) {
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${process.env[name]}`);
  }
  return hash.digest('hex');
}

function listFiles(path: string): string[] {
  if (!statSync(path).isDirectory()) return [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => listFiles(join(path, name)));
}
