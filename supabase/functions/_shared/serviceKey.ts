import { createClient, type SupabaseClient } from '@supabase/supabase-js';

type Env = Record<string, string | undefined>;

/**
 * The key that bypasses row-level security. Older projects have one "service_role" key, and newer ones a list of named
 * keys.
 */
export function readServiceKey(env: Env): string {
  const named: Record<string, string> = JSON.parse(env.SUPABASE_SECRET_KEYS ?? '{}');
  const key = named.default ?? env.SUPABASE_SERVICE_ROLE_KEY;
  if (!key) throw new Error('The project has no service key.');
  return key;
}

export function openServiceClient(env: Env): SupabaseClient {
  return createClient(env.SUPABASE_URL ?? '', readServiceKey(env), {
    auth: { persistSession: false, autoRefreshToken: false },
  });
}

export function isFromJob(request: Request, env: Env): boolean {
  return request.headers.get('apikey') === readServiceKey(env);
}
