import { createClient, type SupabaseClient, type SupabaseClientOptions } from '@supabase/supabase-js';
import { WebSocket } from 'ws';

import type { Database } from '@/core/backend/database.generated';

export type BackendClient = SupabaseClient<Database>;
export type ClientAuthOptions = SupabaseClientOptions<'public'>['auth'];

/** supabase-js needs this global, which Node has only from version 22 on. */
export function provideWebSocket(): void {
  if (!('WebSocket' in globalThis)) Object.assign(globalThis, { WebSocket });
}

export function createBackendClient<Schema = Database>(url: string, key: string, auth?: ClientAuthOptions) {
  provideWebSocket();
  return createClient<Schema>(url, key, {
    auth: { persistSession: false, autoRefreshToken: false, detectSessionInUrl: false, ...auth },
  });
}
