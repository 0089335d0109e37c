import { textSetting, urlSetting } from './settings';

export const DEFAULT_WEB_ORIGIN = 'https://oravine.app';

export const linkSettings = {
  /** The website with the shared links and the legal pages. Only https links can be shared. */
  webOrigin: urlSetting('WEB_ORIGIN', process.env.EXPO_PUBLIC_WEB_ORIGIN, DEFAULT_WEB_ORIGIN),
  supportEmail: textSetting('SUPPORT_EMAIL', process.env.EXPO_PUBLIC_SUPPORT_EMAIL, 'support@oravine.app'),
};

export const DEFAULT_ORAVINE_EVENT_OG_IMAGE = `${linkSettings.webOrigin}/og/oravine-event-default.png`;

/** If a service's app is installed, it may open instead of the website. */
export const shareHosts = {
  whatsapp: urlSetting('WHATSAPP_BASE_URL', process.env.EXPO_PUBLIC_WHATSAPP_BASE_URL, 'https://wa.me'),
  telegram: urlSetting('TELEGRAM_BASE_URL', process.env.EXPO_PUBLIC_TELEGRAM_BASE_URL, 'https://t.me'),
  facebook: urlSetting(
    'FACEBOOK_BASE_URL',
    process.env.EXPO_PUBLIC_FACEBOOK_BASE_URL,
    'https://www.facebook.com',
  ),
  x: urlSetting('X_BASE_URL', process.env.EXPO_PUBLIC_X_BASE_URL, 'https://x.com'),
  threads: urlSetting(
    'THREADS_BASE_URL',
    process.env.EXPO_PUBLIC_THREADS_BASE_URL,
    'https://www.threads.net',
  ),
  reddit: urlSetting('REDDIT_BASE_URL', process.env.EXPO_PUBLIC_REDDIT_BASE_URL, 'https://www.reddit.com'),
  linkedin: urlSetting(
    'LINKEDIN_BASE_URL',
    process.env.EXPO_PUBLIC_LINKEDIN_BASE_URL,
    'https://www.linkedin.com',
  ),
  snapchat: urlSetting(
    'SNAPCHAT_BASE_URL',
    process.env.EXPO_PUBLIC_SNAPCHAT_BASE_URL,
    'https://www.snapchat.com',
  ),
  tiktok: urlSetting('TIKTOK_BASE_URL', process.env.EXPO_PUBLIC_TIKTOK_BASE_URL, 'https://www.tiktok.com'),
};

export const externalServiceHosts = {
  maps: urlSetting('EXTERNAL_MAPS_URL', process.env.EXPO_PUBLIC_EXTERNAL_MAPS_URL, 'https://www.google.com'),
  calendar: urlSetting('CALENDAR_URL', process.env.EXPO_PUBLIC_CALENDAR_URL, 'https://calendar.google.com'),
  webSearch: urlSetting('WEB_SEARCH_URL', process.env.EXPO_PUBLIC_WEB_SEARCH_URL, 'https://duckduckgo.com'),
};
