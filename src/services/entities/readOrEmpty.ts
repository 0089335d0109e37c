import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';

/** Returns `empty` if the read fails. For optional parts of a screen. */
export async function readOrEmpty<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client).catch(() => empty) : empty;
}

/** Rejects if the read fails. For the main parts of a profile, where an outage must not look like an empty profile. */
export async function readOrReject<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client) : empty;
}
