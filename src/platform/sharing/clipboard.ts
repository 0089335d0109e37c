import { setStringAsync } from 'expo-clipboard';

/** Returns false if the device has no clipboard or refuses access. */
export function writeClipboardText(text: string): Promise<boolean> {
  return setStringAsync(text).catch(() => false);
}
