import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withDangerousMod,
  withMainActivity,
  withMainApplication,
} from 'expo/config-plugins';

import englishPrompts from './i18n/permissionPrompts/en.json';

const APP_ID = process.env.ORAVINE_APP_ID || 'app.oravine.mobile';
// The start-up benchmark builds an empty app with its own routes.
const ROUTES_DIR = process.env.ORAVINE_ROUTES || './routes';
const BUILD_NUMBER = process.env.ORAVINE_BUILD_NUMBER || '1';
const CANVAS = '#000000';
const MINT = '#9BFAD0';

// Shared links can only open the app if they have a real https domain.
const webOrigin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const linkHost = webOrigin?.startsWith('https://') ? new URL(webOrigin).host : undefined;

// Links to these pages, to the home page and to `/scenes` open the app. Other pages, such as the terms, open in the
// browser.
const LINKED_PAGES = [
  'auth',
  'curated-list',
  'entity',
  'event',
  'hospitality-event',
  'place',
  'profile',
  'promoter-update',
  'scene',
  'u',
];

// On iOS, Google's sign-in returns to a URL scheme that consists of the client id's parts in reverse order.
const googleIosScheme = process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID?.split('.').reverse().join('.');
const googlePlugins: ExpoConfig['plugins'] = googleIosScheme
  ? [['@react-native-google-signin/google-signin', { iosUrlScheme: googleIosScheme }]]
  : [];

const config: ExpoConfig = {
  name: 'Oravine',
  slug: 'oravine',
  version: '1.0.0',
  scheme: 'oravine',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  locales: {
    en: './i18n/permissionPrompts/en.json',
    es: './i18n/permissionPrompts/es.json',
    fr: './i18n/permissionPrompts/fr.json',
    pt: './i18n/permissionPrompts/pt.json',
  },
  backgroundColor: CANVAS,
  icon: './assets/images/app-icon-ios-1024.png',
  ios: {
    bundleIdentifier: APP_ID,
    buildNumber: BUILD_NUMBER,
    usesAppleSignIn: true,
    associatedDomains: linkHost ? [`applinks:${linkHost}`] : [],
    config: { usesNonExemptEncryption: false },
    infoPlist: {
      ...englishPrompts.ios,
      // Keeps the sound of broadcasts and audio rooms on while the phone is locked or shows another app.
      UIBackgroundModes: ['audio'],
    },
  },
  android: {
    package: APP_ID,
    versionCode: Number(BUILD_NUMBER),
    // Without this Firebase file, the app gets no push token on Android.
    googleServicesFile: process.env.ORAVINE_GOOGLE_SERVICES_FILE || undefined,
    // The app's storage contains members' data, so exclude it from backups.
    allowBackup: false,
    // Needed to play broadcasts and audio rooms through Bluetooth headphones.
    permissions: ['android.permission.BLUETOOTH_CONNECT'],
    // Packages ask for these permissions, but only for features that the app doesn't use.
    blockedPermissions: [
      'android.permission.ACCESS_WIFI_STATE',
      'android.permission.BLUETOOTH_ADMIN',
      'android.permission.FOREGROUND_SERVICE',
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_CONTACTS',
    ],
    adaptiveIcon: {
      foregroundImage: './assets/images/android-icon-foreground.png',
      backgroundImage: './assets/images/android-icon-background.png',
      monochromeImage: './assets/images/android-icon-monochrome.png',
      backgroundColor: CANVAS,
    },
    intentFilters: linkHost
      ? [
          {
            action: 'VIEW',
            autoVerify: true,
            category: ['BROWSABLE', 'DEFAULT'],
            data: [
              ...['/', '/scenes'].map((path) => ({ scheme: 'https', host: linkHost, path })),
              ...LINKED_PAGES.map((page) => ({ scheme: 'https', host: linkHost, pathPrefix: `/${page}/` })),
            ],
          },
        ]
      : [],
  },
  // The command-line tool of the push service reads the id here.
  extra: { eas: { projectId: process.env.EXPO_PUBLIC_PUSH_PROJECT_ID || undefined } },
  web: { output: 'single', favicon: './assets/images/favicon.png' },
  plugins: [
    // An app that was built with Xcode 27 or newer crashes at its start without this.
    ['expo-build-properties', { ios: { enableSceneSupport: true } }],
    ['expo-router', { root: ROUTES_DIR, sitemap: false }],
    [
      'expo-splash-screen',
      { image: './assets/images/splash-icon.png', imageWidth: 140, backgroundColor: CANVAS },
    ],
    ['expo-camera', { barcodeScannerEnabled: false }],
    'expo-location',
    'expo-image-picker',
    // The app doesn't list photos. So iOS doesn't need to ask at each start whether the app may see more of them.
    ['expo-media-library', { preventAutomaticLimitedAccessAlert: true }],
    'expo-contacts',
    'expo-local-authentication',
    // Draw the app under Android's navigation buttons, without a coloured bar.
    ['expo-navigation-bar', { enforceContrast: false }],
    ['expo-notifications', { icon: './assets/images/android-notification-icon.png', color: MINT }],
    'expo-apple-authentication',
    'expo-localization',
    'expo-secure-store',
    '@livekit/react-native-expo-plugin',
    '@config-plugins/react-native-webrtc',
    ...googlePlugins,
  ],
};

function replaceOnce(contents: string, part: string, replacement: string): string {
  if (contents.includes(replacement)) return contents;
  if (!contents.includes(part)) throw new Error(`Expo's project no longer has "${part.trim()}".`);
  return contents.replace(part, replacement);
}

const MAIN_APPLICATION_START = 'super.onCreate()\n';

/**
 * React Native keeps using a connection that broke without an error, so all further requests fail. Pings detect this.
 * The interval is long, since a ping has to wait for running uploads.
 */
const FIND_DEAD_CONNECTIONS = `
    com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory {
      com.facebook.react.modules.network.OkHttpClientProvider.createClientBuilder()
        .connectTimeout(15, java.util.concurrent.TimeUnit.SECONDS)
        .pingInterval(30, java.util.concurrent.TimeUnit.SECONDS)
        .build()
    }

`;

const withDeadConnectionsFound: ConfigPlugin = (project) =>
  withMainApplication(project, (file) => {
    const { modResults } = file;
    modResults.contents = replaceOnce(
      modResults.contents,
      MAIN_APPLICATION_START,
      MAIN_APPLICATION_START + FIND_DEAD_CONNECTIONS,
    );
    return file;
  });

const MAIN_ACTIVITY_START = '    super.onCreate(null)\n  }\n';

/**
 * Makes sure that a tapped link opens its page after Android has ended the app in the background. Without this:
 *
 * - Android starts the activity with the old intent, and delivers the link in `onNewIntent`.
 * - React Native isn't ready yet, and drops the link (`ReactHostImpl.onNewIntent`).
 * - React Native then reads the activity's old intent (`IntentModule.getInitialURL`).
 *
 * So the activity replaces its old intent by the latest one. The old intent is also removed if an app that was closed
 * with Back is opened from the list of recent apps. Otherwise, the app would open the old link again.
 */
const KEEP_LATEST_INTENT = `    val isFromRecentApps = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecentApps) {
      setIntent(android.content.Intent(android.content.Intent.ACTION_MAIN))
    }
${MAIN_ACTIVITY_START}
  override fun onNewIntent(intent: android.content.Intent) {
    super.onNewIntent(intent)
    setIntent(intent)
  }
`;

const withLatestIntent: ConfigPlugin = (project) =>
  withMainActivity(project, (file) => {
    const { modResults } = file;
    modResults.contents = replaceOnce(modResults.contents, MAIN_ACTIVITY_START, KEEP_LATEST_INTENT);
    return file;
  });

/**
 * A tapped push notification also arrives in `onNewIntent`. Expo forwards the tap only when the app may load
 * (`ReactActivityDelegateWrapper.onNewIntent`). By default, `expo-updates` delays loading, so turn that delay off.
 */
const withLoadingAtOnce = AndroidConfig.BuildProperties.createBuildGradlePropsConfigPlugin(
  [{ propName: 'EX_UPDATES_ANDROID_DELAY_LOAD_APP', propValueGetter: () => 'false' }],
  'withLoadingAtOnce',
);

/** With Expo's own limits, release builds of this many packages run out of memory ("Metaspace"). */
const withBuildMemory = AndroidConfig.BuildProperties.createBuildGradlePropsConfigPlugin(
  [{ propName: 'org.gradle.jvmargs', propValueGetter: () => '-Xmx4096m -XX:MaxMetaspaceSize=1024m' }],
  'withBuildMemory',
);

/**
 * LiveKit's service for sharing the screen, which the app never does. Google Play refuses it in an app that also starts
 * after a reboot, as `expo-notifications` does.
 */
const SCREEN_SHARING = 'com.oney.WebRTCModule.MediaProjectionService';

/**
 * The app stays open when the member changes these settings of the phone. Otherwise, Android would start its activity
 * again, and an open sheet could crash the app. React Native can't adapt texts to another `density`, so that one is
 * missing here.
 */
const KEPT_OPEN_ON = ['fontScale', 'fontWeightAdjustment', 'navigation', 'touchscreen'];

const withOwnManifest: ConfigPlugin = (project) =>
  withAndroidManifest(project, (file) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(file.modResults);
    const services = (application.service ?? []).filter(({ $ }) => $['android:name'] !== SCREEN_SHARING);
    const removal = { 'android:name': SCREEN_SHARING, 'tools:node': 'remove' };
    application.service = [...services, { $: removal }];

    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(file.modResults).$;
    const changes = activity['android:configChanges']?.split('|') ?? [];
    activity['android:configChanges'] = [...new Set([...changes, ...KEPT_OPEN_ON])].join('|');
    return file;
  });

/**
 * Changes to the Android source of Expo's packages. Each pair is an existing line, and the code to insert after it.
 * Android compiles `expo-modules-core` from source, and also `expo-camera`, because package.json lists it under
 * `autolinking`.
 */
export const PATCHES: Record<string, [line: string, added: string][]> = {
  // Expo corrects the rotation of photos taken with the phone sideways, but not of videos.
  'expo-camera/android/src/main/java/expo/modules/camera/ExpoCameraView.kt': [
    [
      '  private var recorder: Recorder? = null\n',
      '  private var videoCaptureUseCase: VideoCapture<Recorder>? = null\n',
    ],
    [
      '        imageCaptureUseCase?.targetRotation = rotation\n',
      '        videoCaptureUseCase?.targetRotation = rotation\n',
    ],
    [
      '    val videoCapture = createVideoCapture()\n',
      `    videoCaptureUseCase?.let { videoCapture.targetRotation = it.targetRotation }
    videoCaptureUseCase = videoCapture
`,
    ],
  ],
  // If Android starts the activity again, for example for another display size, Expo learns too late that the old one has
  // ended. It then doesn't register the photo picker for the new activity, and choosing a photo fails.
  'expo-modules-core/android/src/main/java/expo/modules/kotlin/AppContext.kt': [
    [
      '  private var hostWasDestroyed = false\n',
      '  private var lastActivity: WeakReference<AppCompatActivity>? = null\n',
    ],
    [
      '    // We need to re-register activity contracts when reusing AppContext with new Activity after host destruction.\n',
      `    if (lastActivity != null && lastActivity?.get() !== activity) {
      hostWasDestroyed = true
    }
    lastActivity = WeakReference(activity)
`,
    ],
  ],
};

export const patchSource = (file: string, source: string) =>
  (PATCHES[file] ?? []).reduce(
    (patched, [line, added]) =>
      patched.includes(added) ? patched : replaceOnce(patched, line, line + added),
    source,
  );

const withPatchedPackages: ConfigPlugin = (project) =>
  withDangerousMod(project, [
    'android',
    (native) => {
      for (const name of Object.keys(PATCHES)) {
        const file = join(native.modRequest.projectRoot, 'node_modules', name);
        writeFileSync(file, patchSource(name, readFileSync(file, 'utf8')));
      }
      return native;
    },
  ]);

export default [
  withDeadConnectionsFound,
  withLatestIntent,
  withLoadingAtOnce,
  withBuildMemory,
  withOwnManifest,
  withPatchedPackages,
].reduce((project, change) => change(project), config);
