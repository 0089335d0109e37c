import { assertPlainHttpsUrl, assertPlainText } from '@/domain/share/shareSafety';
import { writeClipboardText } from '@/platform/sharing/clipboard';

export async function copyPlainHttpsUrl(value: unknown): Promise<string> {
  const url = assertPlainHttpsUrl(value);
  if (!(await writeClipboardText(url))) throw new Error('copyPlainHttpsUrl: clipboard unavailable');
  return url;
}

export async function copyPlainText(value: unknown): Promise<string> {
  const text = assertPlainText(value);
  if (!(await writeClipboardText(text))) throw new Error('copyPlainText: clipboard unavailable');
  return text;
}
