import { parseJson, readRecord, readString } from '../values/read';

/**
 * Makes sure that every error has a `message`. The client passes a JSON error body on unchanged. But a proxy's JSON may
 * have no `message`, and a body of `null` would even look like success. In those cases, use the whole body as the
 * message, as the client does for plain text.
 */
export async function withErrorMessage(response: Response): Promise<Response> {
  if (response.ok) return response;
  const text = await response.clone().text();
  const answer = parseJson(text);
  if (answer === undefined || readString(readRecord(answer).message) !== null) return response;
  const { status, statusText } = response;
  return new Response(JSON.stringify({ ...readRecord(answer), message: text }), { status, statusText });
}
