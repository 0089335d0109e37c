import { corsHeaders } from '@supabase/supabase-js/cors';

/** Functions that the app calls must add these headers themselves, because hosted Supabase doesn't. */
export async function withCorsHeaders(request: Request, answer: () => Promise<Response>): Promise<Response> {
  if (request.method === 'OPTIONS') return new Response(null, { status: 204, headers: corsHeaders });
  const response = await answer();
  for (const [name, value] of Object.entries(corsHeaders)) response.headers.set(name, value);
  return response;
}
