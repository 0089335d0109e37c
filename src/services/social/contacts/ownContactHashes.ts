import { featureFlags } from '@config/featureFlags';

import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import {
  emailIdentifier,
  normalizeEmail,
  normalizePhone,
  phoneIdentifier,
} from '@/domain/social/contacts/contactIdentifiers';
import { sha256Hex } from '@/platform/crypto';

/** What was last published or is being published, so that a refreshed token publishes nothing again. */
let published: string | null = null;

/** Publishes the hashes of the member's confirmed address and number, by which their contacts can find them. */
export async function syncOwnContactHashes(): Promise<BackendResult<{ synced: boolean }>> {
  if (!featureFlags.enableContactDiscovery) return createBackendSuccess({ synced: false }, 'fallback');
  const write = await beginWrite({ feature: 'contact_discovery', action: 'syncHashes' });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const user = (await client.auth.getSession()).data.session?.user;
  const email = user?.email_confirmed_at ? normalizeEmail(user.email ?? '') : null;
  // An account's number always has its country code.
  const phone = user?.phone_confirmed_at ? normalizePhone(user.phone ?? '', '') : null;
  const signature = [userId, email, phone].join('|');
  if ((!email && !phone) || signature === published)
    return createBackendSuccess({ synced: false }, 'fallback');

  published = signature;
  const { error } = await client.rpc('upsert_my_contact_hashes', {
    p_email_hash: email && (await sha256Hex(emailIdentifier(email))),
    p_phone_hash: phone && (await sha256Hex(phoneIdentifier(phone))),
    p_phone_verified: phone ? true : null,
  });
  if (!error) return createBackendSuccess({ synced: true });
  published = null;
  return fail.fromDatabase(error, { sourceStatus: 'fallback' });
}
