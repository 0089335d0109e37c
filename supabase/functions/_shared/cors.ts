const CORS = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': 'authorization, x-client-info, apikey, content-type',
  'Access-Control-Allow-Methods': 'POST',
};

/** Lets pages of any origin call a function. Hosted, each must allow that itself. */
export async function answerPages(request: Request, answer: () => Promise<Response>): Promise<Response> {
  if (request.method === 'OPTIONS') return new Response(null, { status: 204, headers: CORS });
  const response = await answer();
  for (const [name, value] of Object.entries(CORS)) response.headers.set(name, value);
  return response;
}
