import { Platform } from 'react-native';

const CLOSINGS: Partial<Record<string, string>> = { '[': ']', '{': '}', '"': '"' };

function isWholeJson(text: string): boolean {
  const start = text.charAt(0);
  return start !== '' && text.trimEnd().endsWith(CLOSINGS[start] ?? '');
}

/**
 * The device's connection, as the backend client uses it. On a phone it can break off within an answer: Android passes what
 * has arrived for the whole, an iPhone words it in its own language, and the client's time has ended with the headers.
 */
export const httpFetch: typeof fetch = async (input, init) => {
  const response = await fetch(input, init);
  const { status, statusText, headers } = response;
  const hasJson = init?.method !== 'HEAD' && status !== 204 && headers.get('content-type')?.includes('json');
  if (Platform.OS === 'web' || !hasJson) return response;

  const text = await response.text().catch(() => '');
  if (!isWholeJson(text)) throw new TypeError('Network request failed');
  return new Response(text, { status, statusText, headers });
};
