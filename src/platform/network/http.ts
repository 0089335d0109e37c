const CLOSINGS: Partial<Record<string, string>> = { '[': ']', '{': '}', '"': '"' };

function isWholeJson(text: string): boolean {
  const start = text.charAt(0);
  return start !== '' && text.trimEnd().endsWith(CLOSINGS[start] ?? '');
}

/**
 * The `fetch` that the backend client uses. The connection can break in the middle of a response:
 * - Android returns the part that has arrived as if it were the whole response.
 * - iOS reports an error in the phone's language.
 * - The rest may never arrive, and the client's timeout covers only the headers.
 * So this function reads each JSON response to its end, and rejects an incomplete one.
 */
export const httpFetch: typeof fetch = async (input, init) => {
  const response = await fetch(input, init);
  const { status, statusText, headers } = response;
  const hasJson = init?.method !== 'HEAD' && status !== 204 && headers.get('content-type')?.includes('json');
  if (!hasJson) return response;

  const text = await response.text().catch(() => '');
  if (!isWholeJson(text)) throw new TypeError('Network request failed');
  return new Response(text, { status, statusText, headers });
};
