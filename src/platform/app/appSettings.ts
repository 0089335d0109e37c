import { Linking, Platform } from 'react-native';

/** False in a browser, because a page can't open the browser's settings for its site. */
export const canOpenAppSettings = Platform.OS !== 'web';

export async function openAppSettings(): Promise<void> {
  if (canOpenAppSettings) await Linking.openSettings();
}
