const expoPreset = require('jest-expo/jest-preset');

const { compilerOptions } = require('./tsconfig.json');

// Use the same time zone on every machine.
process.env.TZ = 'UTC';

const aliases = Object.fromEntries(
  Object.entries(compilerOptions.paths).map(([alias, [target]]) => [
    `^${alias.replace('*', '(.*)')}$`,
    target.replace('./', '<rootDir>/').replace('*', '$1'),
  ]),
);

const shared = {
  // Load all texts together. The app loads some of them only after its start.
  moduleNameMapper: { ...aliases, '^\\./start\\.generated$': '<rootDir>/i18n/en.generated.ts' },
  modulePathIgnorePatterns: ['<rootDir>/.local', '<rootDir>/dist'],
};

const SOURCE_FILES = '\\.[jt]sx?$';
const [babelJest, expoBabelOptions] = expoPreset.transform[SOURCE_FILES];
const lazyImportsAsRequire = require.resolve('./dev/testing/lazyImportsAsRequire.cjs');

const plainNode = {
  ...shared,
  testEnvironment: 'node',
  // Speeds up code that ranks or compares a lot. Otherwise, a quarter of its time is spent on looking up these globals.
  sandboxInjectedGlobals: ['Math', 'Number', 'Object'],
  transform: {
    [SOURCE_FILES]: '<rootDir>/dev/testing/transformer.cjs',
    '\\.(png|jpg)$': '<rootDir>/dev/testing/imageTransformer.cjs',
  },
  // These packages only contain ES modules, so they must be transformed.
  transformIgnorePatterns: ['/node_modules/(?!jose/|@iconify-icons/)'],
  setupFiles: ['<rootDir>/dev/testing/setupPlainNode.ts', '<rootDir>/dev/testing/setupDevice.ts'],
};

const native = {
  ...shared,
  displayName: 'native',
  preset: 'jest-expo',
  transform: { [SOURCE_FILES]: [babelJest, { ...expoBabelOptions, plugins: [lazyImportsAsRequire] }] },
  resolver: 'react-native-worklets/jest/resolver',
  setupFiles: [
    'react-native-gesture-handler/jestSetup',
    '<rootDir>/dev/testing/setupNative.ts',
    '<rootDir>/dev/testing/setupDevice.ts',
  ],
  testMatch: ['**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/dev/testing/phone\\.test\\.tsx$'],
};

/** Runs the whole app with the files and native stand-ins of this platform. */
const phone = (platform) => ({
  ...native,
  displayName: platform,
  preset: `jest-expo/${platform}`,
  transform: {
    [SOURCE_FILES]: [
      babelJest,
      {
        ...expoBabelOptions,
        plugins: [lazyImportsAsRequire],
        caller: { name: 'metro', bundler: 'jest', platform },
      },
    ],
  },
  setupFiles: [...native.setupFiles, '<rootDir>/dev/testing/setupPhone.ts'],
  // Yoga only contains ES modules, and LiveKit's view is in TypeScript. So transform both.
  transformIgnorePatterns: expoPreset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', '(?!(yoga-layout|@livekit/react-native|'),
  ),
  testMatch: ['<rootDir>/dev/testing/phone.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/'],
});

/** @type {import('jest').Config} */
module.exports = {
  // Only a test that hangs should reach this limit. Tests are slow while several files run at the same time.
  testTimeout: 120_000,
  projects: [
    {
      ...plainNode,
      displayName: 'node',
      testMatch: ['**/*.test.ts'],
      testPathIgnorePatterns: ['/node_modules/', '\\.backend\\.test\\.ts$', '<rootDir>/supabase/tests/'],
    },
    {
      ...plainNode,
      displayName: 'backend',
      setupFilesAfterEnv: ['<rootDir>/dev/backend/testing/jestSetup.ts'],
      testMatch: ['**/*.backend.test.ts', '**/supabase/tests/**/*.test.ts'],
    },
    native,
    phone('ios'),
    phone('android'),
  ],
};
