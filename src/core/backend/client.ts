import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { backendSettings } from '@config/backend';

import { ensureWebCrypto } from '@/platform/identity/crypto';
import { httpFetch } from '@/platform/network/http';

import { createEmitter } from '../async/emitter';
import { createSupabaseAuthStorage } from '../storage/authStorage';
import { correctClock } from '../time/clock';
import { SECOND_MS } from '../time/durations';
import { fetchFromAuth, isAuthRequest } from './authRequests';
import type { Database } from './database.generated';
import { withErrorMessage } from './errorAnswers';
import { repeatLostReads } from './repeatedReads';

export type BackendClient = SupabaseClient<Database>;

/** Cancels a request that gets no response. Otherwise, a change that never arrived would look saved forever. */
const QUERY_TIMEOUT_MS = 30 * SECOND_MS;

const UNAUTHORIZED = 401;
/**
 * Only the database's errors go through `withErrorMessage`. Storage and Auth have their own formats, which the client
 * reads.
 */
const DATABASE_PATH = '/rest/v1/';

const refusals = createEmitter();
let client: BackendClient | undefined;

export const onCredentialsRefused = refusals.subscribe;

const fetchFromBackend = repeatLostReads(async (input, init) => {
  const sentAt = Date.now();
  const response = await (isAuthRequest(input) ? fetchFromAuth(input, init) : httpFetch(input, init));
  if (response.status === UNAUTHORIZED) refusals.emit();
  const isFromDatabase = typeof input === 'string' && input.includes(DATABASE_PATH);
  if (!isFromDatabase) return response;
  // Only the database's responses correct the clock. A response about a file may come from a cache, with an old time.
  correctClock(response.headers.get('date'), sentAt);
  return withErrorMessage(response);
});

export function isSupabaseConfigured(): boolean {
  return backendSettings.anonKey !== '';
}

/** Throws in a build without a backend, so services use `getSupabaseSafe`. */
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
    // `repeatLostReads` repeats reads. The library's own retries would delay the "offline" message by seven seconds.
    db: { retry: false, timeout: QUERY_TIMEOUT_MS },
    global: { fetch: fetchFromBackend },
  });
  return client;
}

/** Null in a build without a backend. */
export function getSupabaseSafe(): BackendClient | null {
  return isSupabaseConfigured() && backendSettings.url ? getSupabase() : null;
}
