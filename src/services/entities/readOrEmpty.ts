import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';

/** Most of an entity's profile is optional, so a read that cannot be made or throws answers its empty value. */
export async function readOrEmpty<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client).catch(() => empty) : empty;
}

/** For what a profile is made of, where an outage must not look like an empty profile. Rejects when the read does. */
export async function readOrReject<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client) : empty;
}
