import { parseJson, readRecord, readString } from '../values/read';

/**
 * The client takes the JSON of a refusal for the error itself, whose `message` every service reads. What a server in between
 * answers may have none, and `null` would even pass for success. Its whole text is the message then, as it is to the client
 * when it is no JSON.
 */
export async function withErrorMessage(response: Response): Promise<Response> {
  if (response.ok) return response;
  const text = await response.clone().text();
  const answer = parseJson(text);
  if (answer === undefined || readString(readRecord(answer).message) !== null) return response;
  const { status, statusText } = response;
  return new Response(JSON.stringify({ ...readRecord(answer), message: text }), { status, statusText });
}
