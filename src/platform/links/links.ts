import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

import { showSystemSheet } from '../app/systemSheets';

/**
 * Rejects when no app answers to the link. There is no way to ask before: Android denies knowing apps that it would
 * open, unless the manifest names them.
 */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}

export async function openInAppBrowser(url: string): Promise<void> {
  await showSystemSheet(() => openBrowserAsync(url));
}
