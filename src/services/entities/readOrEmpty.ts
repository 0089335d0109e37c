import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';

export async function readOrEmpty<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client).catch(() => empty) : empty;
}

/** Rejects if the read fails, so that an outage doesn't look like an empty profile. */
export async function readOrReject<T>(empty: T, read: (client: BackendClient) => Promise<T>): Promise<T> {
  const client = getSupabaseSafe();
  return client ? read(client) : empty;
}
