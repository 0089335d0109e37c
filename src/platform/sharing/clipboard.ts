import { setStringAsync } from 'expo-clipboard';

/** False when the device has no clipboard, or refuses. */
export function writeClipboardText(text: string): Promise<boolean> {
  return setStringAsync(text).catch(() => false);
}
