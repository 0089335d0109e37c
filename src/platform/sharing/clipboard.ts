import { setStringAsync } from 'expo-clipboard';

/**
 * Returns whether the text was copied. If the text isn't ready yet, pass its promise. Don't wait for the text first,
 * because browsers allow copying only right after a press.
 */
export async function writeClipboardText(text: string | Promise<string>): Promise<boolean> {
  try {
    return await setStringAsync(await text);
  } catch {
    return false;
  }
}
