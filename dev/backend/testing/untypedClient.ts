import type { SupabaseClient } from '@supabase/supabase-js';

import type { BackendClient } from '../backendClient';

/**
 * For tables and procedures that the generated types don't include, because only a test creates them or because they
 * don't exist.
 */
export function untyped(client: BackendClient): SupabaseClient {
  return client;
}
