import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const COMMANDS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const MAC_CHROME = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

export const CHROMIUM_ARGS = [
  // The map pages need WebGL. Without a graphics card, it works only in software.
  '--use-angle=swiftshader',
  '--enable-unsafe-swiftshader',
  // Everything else is drawn much faster without the emulated graphics card.
  '--disable-gpu-compositing',
  '--disable-gpu-rasterization',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-quic',
];

export const FAKE_MEDIA_ARGS = [
  ...CHROMIUM_ARGS,
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
];

export async function findChromium(): Promise<string> {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) {
    if (canRun(chosen)) return chosen;
    throw new Error(`CHROMIUM_PATH is "${chosen}", which does not run. Point it at Chromium, or unset it.`);
  }

  const folders = (process.env.PATH ?? '').split(delimiter);
  const candidates = COMMANDS.flatMap((command) => folders.map((folder) => join(folder, command)));
  const found = [...candidates, MAC_CHROME].find(canRun) ?? (await unpackBundledChromium());
  if (found) return found;
  throw new Error(
    'No browser was found. Install Chromium ("apt-get install chromium"), or set CHROMIUM_PATH.',
  );
}

async function unpackBundledChromium() {
  if (process.platform !== 'linux') return undefined;
  const { default: chromium } = await import('@sparticuz/chromium');
  const path = await chromium.executablePath();
  return canRun(path) ? path : undefined;
}

function canRun(path: string) {
  return existsSync(path) && spawnSync(path, ['--version']).status === 0;
}
