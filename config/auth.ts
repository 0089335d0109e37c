/*
 * Gathers the settings for signing in: client ids, a switch for each method, and how links lead
 * back. Each variable is written out in full, because Expo puts only direct
 * `process.env.EXPO_PUBLIC_` references into the app, not computed names.
 */
import { switchSetting, textSetting, urlSetting } from './settings';

export const authSettings = {
  googleWebClientId: textSetting('GOOGLE_WEB_CLIENT_ID', process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID),
  googleIosClientId: textSetting('GOOGLE_IOS_CLIENT_ID', process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID),
  appleSignIn: switchSetting('ENABLE_APPLE_SIGN_IN', process.env.EXPO_PUBLIC_ENABLE_APPLE_SIGN_IN, true),
  googleSignIn: switchSetting('ENABLE_GOOGLE_SIGN_IN', process.env.EXPO_PUBLIC_ENABLE_GOOGLE_SIGN_IN, true),
  phoneSignIn: switchSetting('ENABLE_PHONE_SIGN_IN', process.env.EXPO_PUBLIC_ENABLE_PHONE_SIGN_IN, false),
  webRedirectBase: urlSetting('AUTH_WEB_REDIRECT_BASE', process.env.EXPO_PUBLIC_AUTH_WEB_REDIRECT_BASE),
  directAppLinks: switchSetting(
    'AUTH_DIRECT_APP_LINKS',
    process.env.EXPO_PUBLIC_AUTH_DIRECT_APP_LINKS,
    false,
  ),
};
