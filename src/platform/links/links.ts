import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

import { showSystemSheet } from '../app/systemSheets';

/** Browsers open another page only right after a press, so a function must not wait before it calls `openUrl`. */
export const mustOpenAtOnce = false;

/**
 * Rejects if no app can open the link. This can't be checked in advance, because Android hides installed apps that the
 * manifest doesn't name.
 */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}

export async function openInAppBrowser(url: string): Promise<void> {
  await showSystemSheet(() => openBrowserAsync(url));
}
