import { Linking, Platform } from 'react-native';

/** False in a browser, because a page can't open the browser's settings for its site. */
export const canOpenAppSettings = Platform.OS !== 'web';

/** Opens the app's own page in the system settings. */
export async function openAppSettings(): Promise<void> {
  if (canOpenAppSettings) await Linking.openSettings();
}
