import type { ExpoConfig } from 'expo/config';

const APP_ID = process.env.ORAVINE_APP_ID || 'app.oravine.mobile';
// The start-up benchmark builds a bare app from other routes.
const ROUTES_DIR = process.env.ORAVINE_ROUTES || './routes';
const CANVAS = '#000000';
const MINT = '#9BFAD0';

const PERMISSION_TEXTS = {
  location:
    'Oravine uses your location while you use the app to show nearby events, places and local Pulse activity. It never automatically posts your exact location or checks you in.',
  photos: 'Oravine opens your photos so that you can choose one for your profile or a comment.',
  savePhotos: 'Oravine saves flyers and QR cards to your photos.',
  contacts: 'Oravine uses your contacts to find friends who are already here. It never messages them.',
  faceId: 'Oravine uses Face ID to unlock the app.',
};

// Share links open the app only when they live on a real https domain.
const webOrigin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const linkHost = webOrigin?.startsWith('https://') ? new URL(webOrigin).host : undefined;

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
  backgroundColor: CANVAS,
  icon: './assets/images/app-icon-ios-1024.png',
  ios: {
    bundleIdentifier: APP_ID,
    usesAppleSignIn: true,
    associatedDomains: linkHost ? [`applinks:${linkHost}`] : [],
    config: { usesNonExemptEncryption: false },
    // The share sheet may ask whether these apps are installed.
    infoPlist: {
      LSApplicationQueriesSchemes: [
        'whatsapp',
        'instagram',
        'tg',
        'fb-messenger',
        'twitter',
        'snapchat',
        'tiktok',
      ],
    },
  },
  android: {
    package: APP_ID,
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
            data: [{ scheme: 'https', host: linkHost }],
          },
        ]
      : [],
  },
  web: { output: 'single', favicon: './assets/images/favicon.png' },
  plugins: [
    ['expo-router', { root: ROUTES_DIR, sitemap: false }],
    [
      'expo-splash-screen',
      { image: './assets/images/splash-icon.png', imageWidth: 140, backgroundColor: CANVAS },
    ],
    ['expo-location', { locationWhenInUsePermission: PERMISSION_TEXTS.location }],
    ['expo-image-picker', { photosPermission: PERMISSION_TEXTS.photos }],
    ['expo-media-library', { savePhotosPermission: PERMISSION_TEXTS.savePhotos }],
    ['expo-contacts', { contactsPermission: PERMISSION_TEXTS.contacts }],
    ['expo-local-authentication', { faceIDPermission: PERMISSION_TEXTS.faceId }],
    ['expo-notifications', { color: MINT }],
    'expo-apple-authentication',
    'expo-localization',
    'expo-secure-store',
    'expo-widgets',
    ...googlePlugins,
  ],
};

export default config;
