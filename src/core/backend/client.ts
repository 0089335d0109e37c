import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { ensureWebCrypto } from '@/platform/crypto';
import { httpFetch } from '@/platform/http';
import { backendSettings } from '@config/backend';

import { createSupabaseAuthStorage } from '../storage/authStorage';
import type { Database } from './database.generated';

export type BackendClient = SupabaseClient<Database>;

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
    db: { retry: false },
    global: { fetch: httpFetch },
  });
  return client;
}

/** Null in a build without a backend. */
export function getSupabaseSafe(): BackendClient | null {
  return isSupabaseConfigured() && backendSettings.url ? getSupabase() : null;
}
