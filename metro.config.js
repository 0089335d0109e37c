const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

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

// Our own modules are numbered apart, so that dev/web/splitStartScript.ts can tell them from libraries.
const FIRST_OWN_MODULE_ID = 10_000;
const { createModuleIdFactory } = config.serializer;
config.serializer.createModuleIdFactory = () => {
  const idOf = createModuleIdFactory();
  return (path, context) => {
    const id = idOf(path, context);
    const isOwn = path.startsWith(__dirname) && !path.includes('node_modules');
    return isOwn && typeof id === 'number' ? FIRST_OWN_MODULE_ID + id : id;
  };
};

// The router evaluates all of this library before its first render. Run first, it does so while our code still loads.
const { getModulesRunBeforeMainModule } = config.serializer;
config.serializer.getModulesRunBeforeMainModule = (entry) => [
  ...getModulesRunBeforeMainModule(entry),
  join(__dirname, 'node_modules/react-native-web/dist/index.js'),
];

const escapedRoot = __dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
config.resolver.blockList = [config.resolver.blockList ?? []]
  .flat()
  .concat(new RegExp(`^${escapedRoot}[\\\\/](\\.local|dist)[\\\\/]`));

module.exports = config;
