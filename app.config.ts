import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  type ConfigPlugin,
  withDangerousMod,
  withMainActivity,
  withMainApplication,
} from 'expo/config-plugins';

import englishPrompts from './i18n/permissionPrompts/en.json';

const APP_ID = process.env.ORAVINE_APP_ID || 'app.oravine.mobile';
// The start-up benchmark builds a bare app from other routes.
const ROUTES_DIR = process.env.ORAVINE_ROUTES || './routes';
const CANVAS = '#000000';
const MINT = '#9BFAD0';

// Share links open the app only when they live on a real https domain.
const webOrigin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const linkHost = webOrigin?.startsWith('https://') ? new URL(webOrigin).host : undefined;

// The other pages of that domain, such as the terms, belong to the browser.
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

// Google's iOS callback scheme is its client id, reversed.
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
  // What iOS shows when it asks for a permission.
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
    usesAppleSignIn: true,
    associatedDomains: linkHost ? [`applinks:${linkHost}`] : [],
    config: { usesNonExemptEncryption: false },
    infoPlist: {
      ...englishPrompts.ios,
      // A broadcast or an audio room is heard on while the phone is locked or shows another app.
      UIBackgroundModes: ['audio'],
    },
  },
  android: {
    package: APP_ID,
    // Without Firebase's file, Android gives the app no address for pushes.
    googleServicesFile: process.env.ORAVINE_GOOGLE_SERVICES_FILE || undefined,
    // What the app keeps holds members' data.
    allowBackup: false,
    // A call reaches Bluetooth headphones with it.
    permissions: ['android.permission.BLUETOOTH_CONNECT'],
    // Packages ask for these on behalf of features that the app does not use.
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
  // The push service's own tool asks for it here.
  extra: { eas: { projectId: process.env.EXPO_PUBLIC_PUSH_PROJECT_ID || undefined } },
  web: { output: 'single', favicon: './assets/images/favicon.png' },
  plugins: [
    ['expo-router', { root: ROUTES_DIR, sitemap: false }],
    [
      'expo-splash-screen',
      { image: './assets/images/splash-icon.png', imageWidth: 140, backgroundColor: CANVAS },
    ],
    ['expo-camera', { barcodeScannerEnabled: false }],
    'expo-location',
    'expo-image-picker',
    // The app lists no photos, so an iPhone need not ask at each start whether it may see more of them.
    ['expo-media-library', { preventAutomaticLimitedAccessAlert: true }],
    'expo-contacts',
    'expo-local-authentication',
    // The app itself lies under Android's buttons, in place of a bar of the system's colour.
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

/** A project that is already there may have the replacement from an earlier run. */
function replaceOnce(contents: string, part: string, replacement: string): string {
  if (contents.includes(replacement)) return contents;
  if (!contents.includes(part)) throw new Error(`Expo's project no longer has "${part.trim()}".`);
  return contents.replace(part, replacement);
}

const MAIN_APPLICATION_START = 'super.onCreate()\n';

/**
 * React Native never gives up a connection that died without a word, so every further request would fail too. A ping
 * waits behind what is being uploaded, and needs the time for that on a slow line.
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
 * When Android has ended the app in the background, a tapped link brings the activity back with the intent of its first
 * start. The link follows in `onNewIntent`, where React Native drops it, since its context is not ready yet
 * (`ReactHostImpl.onNewIntent`). Later React Native asks the activity for its intent (`IntentModule.getInitialURL`). So
 * the activity drops the old intent and keeps the new one. An app that was closed with Back gets its old intent again, too,
 * when it is opened from the list of recent apps.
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
 * A tapped push arrives in the same way. Expo passes it on only once the app may load
 * (`ReactActivityDelegateWrapper.onNewIntent`), and by default `expo-updates` delays that.
 */
const withLoadingAtOnce = AndroidConfig.BuildProperties.createBuildGradlePropsConfigPlugin(
  [{ propName: 'EX_UPDATES_ANDROID_DELAY_LOAD_APP', propValueGetter: () => 'false' }],
  'withLoadingAtOnce',
);

export const CAMERA_VIEW =
  'node_modules/expo-camera/android/src/main/java/expo/modules/camera/ExpoCameraView.kt';

/**
 * On Android, expo-camera turns a photo upright that was taken with the phone held sideways, but not a video. These lines
 * of its source are followed by the same for videos. Android builds the package from source (`autolinking` in package.json).
 */
const UPRIGHT_VIDEOS = [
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
] as const;

export const turnVideosUpright = (source: string) =>
  UPRIGHT_VIDEOS.reduce(
    (patched, [line, added]) =>
      patched.includes(added) ? patched : replaceOnce(patched, line, line + added),
    source,
  );

const withVideosUpright: ConfigPlugin = (project) =>
  withDangerousMod(project, [
    'android',
    (native) => {
      const file = join(native.modRequest.projectRoot, CAMERA_VIEW);
      writeFileSync(file, turnVideosUpright(readFileSync(file, 'utf8')));
      return native;
    },
  ]);

export default withVideosUpright(withLoadingAtOnce(withLatestIntent(withDeadConnectionsFound(config))));
