const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const { withSharedScreens } = require('./dev/web/shareThroughFirstGroup.cjs');

const config = getDefaultConfig(__dirname);

// Metro inlines public settings but leaves them out of its cache key, and would ship stale ones.
const publicSettings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort(([a], [b]) => a.localeCompare(b));
config.cacheVersion = createHash('sha256')
  .update(JSON.stringify(publicSettings))
  .update(readFileSync(join(__dirname, 'app.config.ts')))
  .digest('hex');

// A module is evaluated when it is first used, so start-up runs only what the first screen needs.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

const escapedRoot = __dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
config.resolver.blockList = [config.resolver.blockList ?? []]
  .flat()
  .concat(new RegExp(`^${escapedRoot}[\\\\/](\\.local|dist)[\\\\/]`));

// The running app holds its texts in one place, which an edit cannot swap piece by piece.
config.resolver.unstable_forceFullRefreshPatterns = [/i18n[\\/]locales[\\/]/];

config.serializer.customSerializer = withSharedScreens(
  config.serializer.customSerializer,
  join(__dirname, 'src/components/shell/lazyScreen.tsx'),
);

module.exports = config;
