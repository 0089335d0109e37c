import { assertPlainHttpsUrl, assertPlainText } from '@/domain/share/shareSafety';
import { writeClipboardText } from '@/platform/sharing/clipboard';

export async function copyPlainHttpsUrl(value: unknown): Promise<string> {
  const url = assertPlainHttpsUrl(value);
  if (!(await writeClipboardText(url))) throw new Error('copyPlainHttpsUrl: clipboard unavailable');
  return url;
}

/** The text may be a promise: see `writeClipboardText`. */
export async function copyPlainText(value: string | Promise<string | null>): Promise<string> {
  const text = typeof value === 'string' ? assertPlainText(value) : value.then(assertPlainText);
  if (!(await writeClipboardText(text))) throw new Error('copyPlainText: clipboard unavailable');
  return text;
}
