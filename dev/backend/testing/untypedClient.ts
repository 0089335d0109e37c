import type { SupabaseClient } from '@supabase/supabase-js';

import type { BackendClient } from '../backendClient';

/** For tables and procedures that the generated types do not know: a test's own, or missing ones. */
export function untyped(client: BackendClient): SupabaseClient {
  return client;
}
