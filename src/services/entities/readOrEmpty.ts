import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';

/** For optional parts of a profile. */
export async function readOrEmpty<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client).catch(() => empty) : empty;
}

/** For the main parts of a profile, where an outage must not look like an empty profile. */
export async function readOrReject<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client) : empty;
}
