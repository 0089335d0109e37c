import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { ensureWebCrypto } from '@/platform/crypto';
import { httpFetch } from '@/platform/http';
import { backendSettings } from '@config/backend';

import { createSupabaseAuthStorage } from '../storage/authStorage';
import { SECOND_MS } from '../time/durations';
import type { Database } from './database.generated';

export type BackendClient = SupabaseClient<Database>;

/** The last resort: a write that is never answered would otherwise look saved for ever. */
const QUERY_TIMEOUT_MS = 30 * SECOND_MS;

let client: BackendClient | undefined;

export function isSupabaseConfigured(): boolean {
  return backendSettings.anonKey !== '';
}

/** The app's one client. Throws in a build without a backend: services use `getSupabaseSafe`. */
export function getSupabase(): BackendClient {
  if (client) return client;

  ensureWebCrypto();
  client = createClient<Database>(backendSettings.url, backendSettings.anonKey, {
    auth: {
      storage: createSupabaseAuthStorage(),
      autoRefreshToken: true,
      persistSession: true,
      detectSessionInUrl: false,
      flowType: 'pkce',
    },
    // Services decide what to retry. The library's own retries would hide "offline" for seven seconds.
    db: { retry: false, timeout: QUERY_TIMEOUT_MS },
    global: { fetch: httpFetch },
  });
  return client;
}

/** Null in a build without a backend. */
export function getSupabaseSafe(): BackendClient | null {
  return isSupabaseConfigured() && backendSettings.url ? getSupabase() : null;
}
