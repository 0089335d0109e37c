import { textSetting, urlSetting } from './settings';

export const profileSettings = {
  founderUserId: textSetting('FOUNDER_USER_ID', process.env.EXPO_PUBLIC_FOUNDER_USER_ID),
  founderGrandfatheredUsername: textSetting(
    'FOUNDER_GRANDFATHERED_USERNAME',
    process.env.EXPO_PUBLIC_FOUNDER_GRANDFATHERED_USERNAME,
  ),
  instagramBaseUrl: urlSetting(
    'INSTAGRAM_BASE_URL',
    process.env.EXPO_PUBLIC_INSTAGRAM_BASE_URL,
    'https://instagram.com',
  ),
};
