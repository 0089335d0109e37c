/** The layers of the app, from top to bottom. Each layer only imports from those below it. See docs/architecture.md. */
const LAYERS = ['routes', 'components', 'hooks', 'stores', 'services', 'domain', 'core', 'platform'];

const EXPO_DEVICE_LIBRARIES = [
  'apple-authentication',
  'application',
  'audio',
  'camera',
  'clipboard',
  'constants',
  'contacts',
  'crypto',
  'device',
  'file-system',
  'haptics',
  'image-manipulator',
  'image-picker',
  'linking',
  'local-authentication',
  'localization',
  'location',
  'media-library',
  'navigation-bar',
  'notifications',
  'secure-store',
  'sharing',
  'splash-screen',
  'system-ui',
  'updates',
  'video',
  'video-thumbnails',
  'web-browser',
  'widgets',
];
const DEVICE_LIBRARIES = [
  `expo-(${EXPO_DEVICE_LIBRARIES.join('|')})`,
  '@react-native-(async-storage|community|google-signin)/[^/]+',
  '@livekit/[^/]+',
  'livekit-client',
  'posthog-react-native',
  'react-native-(view-shot|webview)',
];

const deviceApis = {
  name: 'react-native',
  importNames: ['Alert', 'AppState', 'Linking', 'Share', 'Vibration'],
  message: 'Use the adapter in src/platform.',
};
const modals = {
  name: 'react-native',
  importNames: ['Modal'],
  message: 'Use an overlay of the design system: iOS refuses two modals side by side.',
};
const frozenDays = {
  name: '@/core/format/dateText',
  importNames: ['formatEventTime', 'formatEventTimeParts', 'formatEventTimeShort', 'formatRelativeTime'],
  message: 'Use useClockTexts or RelativeTime, which draw "Tomorrow" or "5m" again when it has changed.',
};
const deviceLibraries = {
  regex: `^(${DEVICE_LIBRARIES.join('|')})(/|$)`,
  message: 'Device libraries are imported only in src/platform.',
};
const tooling = {
  regex: '^(@dev/|(\\.\\./)+(dev|e2e|scripts)/)',
  message: 'The app never imports its development tooling.',
};
const designSystem = {
  regex: '^(@design/|(\\.\\./)+design/)',
  message: 'Only components and hooks draw with the design system.',
};

/**
 * On phones, these methods use the time zone from the app's start. So they are wrong after a flight to another zone.
 */
const localDateMethods = ['FullYear', 'Month', 'Date', 'Day', 'Hours', 'Minutes', 'TimezoneOffset']
  .flatMap((part) => [`get${part}`, `set${part}`])
  .concat('toDateString', 'toTimeString')
  .map((property) => ({ property, message: 'Use core/time, which reads the current time zone.' }));

/**
 * Forbids `Date.now()` in `src/domain`. Its rules mostly compare times from the backend, and the device's clock may be
 * wrong.
 */
const deviceClock = {
  object: 'Date',
  property: 'now',
  message: 'Use currentTime of core/time/clock, or deviceTime for what never leaves the device.',
};

/** VoiceOver on iPhones ignores live regions. So `LiveRegion` and `LiveText` also speak the text. */
const silentRegions = ['aria-live', 'accessibilityLiveRegion'].map((propName) => ({
  propName,
  allowedFor: ['LiveRegion', 'LiveText'],
  message: 'Use LiveRegion or LiveText of the design system.',
}));

const upward = (layers, srcFolder = '(src/)?') => ({
  regex: `^(@/|(\\.\\./)+${srcFolder})(${layers.join('|')})/`,
  message: `Imports point down: ${LAYERS.join(', ')}. See docs/architecture.md.`,
});
const above = (layer) => upward(LAYERS.slice(0, LAYERS.indexOf(layer)));

const restrict = (files, patterns, paths = [deviceApis]) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { paths, patterns: [...patterns, tooling] }] },
});

const PURE = 'Rules are pure: no React, no state, no input or output.';

export default {
  plugins: ['typescript', 'react', 'import', 'oxc', 'unicorn'],
  categories: { correctness: 'error' },
  ignorePatterns: ['**/*.generated.ts'],
  rules: {
    'import/no-cycle': ['error', { ignoreTypes: false }],
    'import/no-duplicates': 'error',
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'typescript/no-explicit-any': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/no-non-null-assertion': 'error',
    'typescript/ban-ts-comment': 'error',
    'typescript/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
    'typescript/unbound-method': 'off',
    eqeqeq: ['error', 'always', { null: 'ignore' }],
    'prefer-const': 'error',
    'no-unused-vars': [
      'error',
      { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
    ],
  },
  overrides: [
    restrict(['routes/**', 'src/components/**'], [deviceLibraries], [deviceApis, modals, frozenDays]),
    restrict(['src/hooks/**'], [above('hooks'), deviceLibraries]),
    restrict(['src/stores/**'], [above('stores'), designSystem, deviceLibraries]),
    restrict(['src/services/**'], [above('services'), designSystem, deviceLibraries]),
    restrict(
      ['src/domain/**'],
      [
        above('domain'),
        { regex: '^@/(platform|core/(storage|cache|session))/', message: PURE, allowTypeImports: true },
        designSystem,
        { regex: '^(react|react-native|expo-router|zustand)(/|$)', message: PURE },
        deviceLibraries,
      ],
    ),
    restrict(['src/core/**'], [above('core'), designSystem, deviceLibraries]),
    restrict(['src/platform/**'], [above('platform'), designSystem], []),
    restrict(['design/**'], [upward(['components', 'hooks', 'stores', 'services'], 'src/'), deviceLibraries]),
    restrict(
      ['i18n/**', 'config/**'],
      [
        {
          regex: '^(@/|(\\.\\./)+src/)',
          message: 'Translations and settings sit below the app and import nothing from it.',
        },
        designSystem,
      ],
    ),
    {
      files: ['routes/**', 'src/**'],
      rules: { 'react/forbid-component-props': ['error', { forbid: silentRegions }] },
    },
    {
      files: ['routes/**', 'src/**', 'design/**'],
      rules: { 'no-restricted-properties': ['error', ...localDateMethods] },
    },
    {
      files: ['src/domain/**'],
      rules: { 'no-restricted-properties': ['error', ...localDateMethods, deviceClock] },
    },
    {
      files: ['**/*.test.ts', '**/*.test.tsx'],
      rules: { 'no-restricted-imports': 'off', 'no-restricted-properties': 'off' },
    },
  ],
};
