import { Platform } from 'react-native';

const CLOSINGS: Partial<Record<string, string>> = { '[': ']', '{': '}', '"': '"' };

function isWholeJson(text: string): boolean {
  const start = text.charAt(0);
  return start !== '' && text.endsWith(CLOSINGS[start] ?? '');
}

/**
 * The device's connection, as the backend client uses it. When it breaks off within an answer, Android passes what has
 * arrived for the whole: of a list, at worst, nothing.
 */
export const httpFetch: typeof fetch = async (input, init) => {
  const response = await fetch(input, init);
  const { status, statusText, headers } = response;
  const hasJson = init?.method !== 'HEAD' && status !== 204 && headers.get('content-type')?.includes('json');
  if (Platform.OS !== 'android' || !hasJson) return response;

  const text = await response.text();
  if (!isWholeJson(text)) throw new TypeError('Network request failed');
  return new Response(text, { status, statusText, headers });
};
