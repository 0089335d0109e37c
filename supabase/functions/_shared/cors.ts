import { corsHeaders } from '@supabase/supabase-js/cors';

/** Each hosted function must add these headers itself. */
export async function withCorsHeaders(request: Request, answer: () => Promise<Response>): Promise<Response> {
  if (request.method === 'OPTIONS') return new Response(null, { status: 204, headers: corsHeaders });
  const response = await answer();
  for (const [name, value] of Object.entries(corsHeaders)) response.headers.set(name, value);
  return response;
}
