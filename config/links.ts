import { urlSetting } from './settings';

export const linkSettings = {
  /** Where shared links and the legal pages live. */
  webOrigin: urlSetting('WEB_ORIGIN', process.env.EXPO_PUBLIC_WEB_ORIGIN, 'https://oravine.app'),
};
