import { setStringAsync } from 'expo-clipboard';

export function writeClipboardText(text: string): Promise<boolean> {
  return setStringAsync(text).catch(() => false);
}
