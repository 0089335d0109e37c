import { createClient, type SupabaseClient } from '@supabase/supabase-js';

type Env = Record<string, string | undefined>;

/**
 * The keys that bypass row-level security. Older projects have one "service_role" key, and newer ones a list of named
 * keys. A renewed key has a new name, and the old one stays in the list until it is deleted.
 */
function listServiceKeys(env: Env): (string | undefined)[] {
  const named: Record<string, string> = JSON.parse(env.SUPABASE_SECRET_KEYS ?? '{}');
  const keys = Object.values(named);
  return keys.length > 0 ? keys : [env.SUPABASE_SERVICE_ROLE_KEY];
}

export function readServiceKey(env: Env): string {
  const [key] = listServiceKeys(env);
  if (!key) throw new Error('The project has no service key.');
  return key;
}

export function openServiceClient(env: Env): SupabaseClient {
  return createClient(env.SUPABASE_URL ?? '', readServiceKey(env), {
    auth: { persistSession: false, autoRefreshToken: false },
  });
}

export function isFromJob(request: Request, env: Env): boolean {
  const key = request.headers.get('apikey');
  return !!key && listServiceKeys(env).includes(key);
}
