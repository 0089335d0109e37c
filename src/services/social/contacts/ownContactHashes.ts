import { featureFlags } from '@config/featureFlags';

import { getSupabaseSafe } from '@/core/backend/client';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import {
  emailIdentifier,
  normalizeEmail,
  normalizePhone,
  phoneIdentifier,
} from '@/domain/social/contacts/contactIdentifiers';
import { sha256Hex } from '@/platform/identity/crypto';

type Sync = BackendResult<{ synced: boolean }>;

const feature = 'contact_discovery';
const NOTHING_SYNCED: Sync = createBackendSuccess({ synced: false }, 'fallback');

/** The sync runs again after each token refresh, so this prevents publishing the same hash twice. */
const published = new Set<string>();

/** The server accepts only the hash of the member's own confirmed e-mail address or phone number. */
const publishHash = neverThrowing(
  { feature, code: 'NETWORK_ERROR', message: 'upsert_my_contact_hashes_failed' },
  async (kind: 'email' | 'phone', identifier: string, verified: boolean | null): Promise<Sync> => {
    if (!featureFlags.enableContactDiscovery) return NOTHING_SYNCED;
    const hash = await sha256Hex(identifier);
    const write = await beginWrite({ feature, action: 'syncHashes' });
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const signature = `${userId}:${hash}`;
    if (published.has(signature)) return NOTHING_SYNCED;

    published.add(signature);
    const { error } = await client.rpc('upsert_my_contact_hashes', {
      p_email_hash: kind === 'email' ? hash : null,
      p_phone_hash: kind === 'phone' ? hash : null,
      p_phone_verified: verified,
    });
    if (!error) return createBackendSuccess({ synced: true });
    published.delete(signature);
    return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  },
);

export async function syncContactHashesForEmail(text: string): Promise<Sync> {
  const email = normalizeEmail(text);
  return email ? publishHash('email', emailIdentifier(email), null) : NOTHING_SYNCED;
}

/** Adds no default country code, because an account's phone number always has one. */
export async function syncContactHashesForPhone({
  phone,
  verified = false,
}: {
  phone: string;
  verified?: boolean;
}): Promise<Sync> {
  const number = normalizePhone(phone, '');
  return number
    ? publishHash('phone', phoneIdentifier(number), verified)
    : createBackendError('VALIDATION_ERROR', 'invalid_phone', {
        sourceStatus: 'fallback',
        recoverable: false,
      });
}

/** Lets the member's contacts find the member. */
export async function syncOwnContactHashes(): Promise<void> {
  const user = (await getSupabaseSafe()?.auth.getSession())?.data.session?.user;
  if (user?.email && user.email_confirmed_at) await syncContactHashesForEmail(user.email);
  if (user?.phone && user.phone_confirmed_at)
    await syncContactHashesForPhone({ phone: user.phone, verified: true });
}
