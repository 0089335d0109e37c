const expoPreset = require('jest-expo/jest-preset');

const { compilerOptions } = require('./tsconfig.json');

// Tests mean the same day wherever they run.
process.env.TZ = 'UTC';

const aliases = Object.fromEntries(
  Object.entries(compilerOptions.paths).map(([alias, [target]]) => [
    `^${alias.replace('*', '(.*)')}$`,
    target.replace('./', '<rootDir>/').replace('*', '$1'),
  ]),
);

const shared = {
  // A test has no start-up: every text is there.
  moduleNameMapper: { ...aliases, '^\\./start\\.generated$': '<rootDir>/i18n/en.generated.ts' },
  modulePathIgnorePatterns: ['<rootDir>/.local', '<rootDir>/dist'],
};

const SOURCE_FILES = '\\.[jt]sx?$';
const [babelJest, expoBabelOptions] = expoPreset.transform[SOURCE_FILES];
const lazyImportsAsRequire = require.resolve('./dev/testing/lazyImportsAsRequire.cjs');

const plainNode = {
  ...shared,
  testEnvironment: 'node',
  // Looking these up in the sandbox takes a quarter of the time of code that ranks or compares much.
  sandboxInjectedGlobals: ['Math', 'Number', 'Object'],
  transform: {
    [SOURCE_FILES]: '<rootDir>/dev/testing/transformer.cjs',
    '\\.(png|jpg)$': '<rootDir>/dev/testing/imageTransformer.cjs',
  },
  // These come as modules only.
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

/** The whole app, with the files and the native halves that this platform gets. */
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
  // Yoga comes as modules only, and LiveKit's view as TypeScript.
  transformIgnorePatterns: expoPreset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', '(?!(yoga-layout|@livekit/react-native|'),
  ),
  testMatch: ['<rootDir>/dev/testing/phone.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/'],
});

/** @type {import('jest').Config} */
module.exports = {
  // Ends what hangs. Every other test may take its time, since all files run side by side.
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
