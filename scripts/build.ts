import { existsSync } from 'node:fs';

import { bundleDir, ensureBundle, PLATFORMS } from '@dev/web/bundle';

import { runScript } from './lib/runScript';

runScript(async () => {
  if (existsSync('.env')) process.loadEnvFile('.env');
  for (const platform of PLATFORMS.filter((name) => process.argv.includes(name))) {
    await ensureBundle(platform, () => console.log(`Building for ${platform}…`));
    console.log(`${bundleDir(platform)} is up to date.`);
  }
});
