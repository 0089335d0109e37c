const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const { withSharedScreens } = require('./dev/web/shareThroughFirstGroup.cjs');

const config = getDefaultConfig(__dirname);

// Metro writes public settings into the code, and for browsers also values from `app.config.ts`. But its cache key
// includes neither. Without this, builds could contain outdated values.
const publicSettings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort(([a], [b]) => a.localeCompare(b));
config.cacheVersion = createHash('sha256')
  .update(JSON.stringify(publicSettings))
  .update(readFileSync(join(__dirname, 'app.config.ts')))
  .digest('hex');

// Modules only run when they are first used. So the app's start only runs the code for the first screen.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

const escapedRoot = __dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
config.resolver.blockList = [config.resolver.blockList ?? []]
  .flat()
  .concat(new RegExp(`^${escapedRoot}[\\\\/](\\.local|dist)[\\\\/]`));

// Reload the whole app when a text is edited, since single texts can't be replaced while it runs.
config.resolver.unstable_forceFullRefreshPatterns = [/i18n[\\/]locales[\\/]/];

config.serializer.customSerializer = withSharedScreens(
  config.serializer.customSerializer,
  join(__dirname, 'src/components/shell/lazyScreen.tsx'),
);

module.exports = config;
