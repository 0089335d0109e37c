import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';

import { bundleDir, ensureBundle, PLATFORMS } from '@dev/web/bundle';
import { writeLinkAssociations } from '@dev/web/linkAssociations';

import type * as AppConfig from '../app.config';
import { runScript } from './lib/runScript';

runScript(async () => {
  if (existsSync('.env')) process.loadEnvFile('.env');
  for (const platform of PLATFORMS.filter((name) => process.argv.includes(name))) {
    await ensureBundle(platform, () => console.log(`Building for ${platform}…`));
    if (platform === 'web') {
      // Load the configuration only now, because it needs the settings from `.env`.
      const { default: config }: typeof AppConfig = createRequire(__filename)('../app.config');
      writeLinkAssociations(bundleDir(platform), config);
    }
    console.log(`${bundleDir(platform)} is up to date.`);
  }
});
