import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';

/** Most of an entity's profile is optional, so a read that cannot be made or throws answers its empty value. */
export async function readOrEmpty<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client).catch(() => empty) : empty;
}
