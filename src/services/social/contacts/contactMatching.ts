import { featureFlags } from '@config/featureFlags';

import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import type { Failures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { chunk, uniqueBy } from '@/core/values/lists';
import { normalizeContactIdentifiersForHashing } from '@/domain/social/contacts/contactIdentifiers';
import { type DiscoverableProfile, mapDiscoverableProfileRow } from '@/domain/social/people';
import { sanitizeSuggestedFollowReason, SUGGESTION_REASONS } from '@/domain/social/suggestions/reasonText';
import {
  askForContactsPermission,
  readContactEmails,
  readContactsPermission,
} from '@/platform/contacts/contacts';
import type { ContactsPermissionStatus } from '@/platform/contacts/contactsTypes';
import { sha256Hex } from '@/platform/identity/crypto';

export type ContactMatchedUser = DiscoverableProfile & { reason: string; isFollowing: boolean };

const CONTACT_MATCH_BATCH_SIZE = 500;
const CONTACT_MATCH_DAILY_LIMIT = 2000;
const CONTACT_MATCHING_CONSENT_REQUIRED = 'contact_matching_consent_required';
const CONTACT_MATCH_QUOTA_EXCEEDED = 'contact_match_quota_exceeded';

const feature = 'contact_discovery';

export function isContactDiscoveryEnabled(): boolean {
  return featureFlags.enableContactDiscovery;
}

export function isContactsAccessGranted(status: ContactsPermissionStatus): boolean {
  return status === 'granted' || status === 'limited';
}

export async function getStoredContactsPermissionStatus(): Promise<ContactsPermissionStatus> {
  return isContactDiscoveryEnabled() ? readContactsPermission() : 'unavailable';
}

export async function requestContactsPermission(): Promise<ContactsPermissionStatus> {
  return isContactDiscoveryEnabled() ? askForContactsPermission() : 'unavailable';
}

export async function giveContactMatchingConsent(): Promise<BackendResult<void>> {
  const write = await beginWrite({ feature, action: 'giveConsent' });
  if (!write.ok) return write;

  const { error } = await write.data.client.rpc('give_contact_matching_consent');
  return error ? write.data.fail.fromDatabase(error) : createBackendSuccess(undefined);
}

function failMatching(fail: Failures, error: { message: string }) {
  if (error.message.includes(CONTACT_MATCHING_CONSENT_REQUIRED)) {
    return fail.withCode('RLS_DENIED', CONTACT_MATCHING_CONSENT_REQUIRED, {
      sourceStatus: 'backend',
      recoverable: true,
    });
  }
  if (error.message.includes(CONTACT_MATCH_QUOTA_EXCEEDED)) {
    return fail.withCode('RATE_LIMITED', CONTACT_MATCH_QUOTA_EXCEEDED, {
      sourceStatus: 'backend',
      recoverable: true,
    });
  }
  return fail.fromDatabase(error, {
    sourceStatus: 'fallback',
    ...(isMissingProcedureError(error) && { message: 'match_contact_hashes_unavailable' }),
  });
}

async function findUsersFromContacts(
  hashes: readonly string[],
): Promise<BackendResult<ContactMatchedUser[]>> {
  const read = await beginMemberRead({ feature, action: 'match' });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const matches: ContactMatchedUser[] = [];
  for (const batch of chunk(hashes, CONTACT_MATCH_BATCH_SIZE)) {
    const reservation = await client.rpc('reserve_contact_match', { p_contact_hashes: batch });
    if (!account.isCurrent()) return fail.accountChanged();
    if (reservation.error) return failMatching(fail, reservation.error);

    const { data, error } = await client.rpc('match_contact_hashes', { p_contact_hashes: batch });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error?.message.includes(CONTACT_MATCH_QUOTA_EXCEEDED) && matches.length > 0) break;
    if (error) return failMatching(fail, error);

    matches.push(
      ...data.map((row) => ({
        ...mapDiscoverableProfileRow(row),
        reason: sanitizeSuggestedFollowReason(row.reason) || SUGGESTION_REASONS.inContacts,
        isFollowing: row.is_following,
      })),
    );
  }
  return createBackendSuccess(uniqueBy(matches, ({ userId }) => userId));
}

/** Only hashes leave the device. */
export const discoverFriendsFromDeviceContacts = neverThrowing(
  { feature, message: 'match_contact_hashes_failed', code: 'NETWORK_ERROR' },
  async (): Promise<BackendResult<ContactMatchedUser[]>> => {
    if (!isContactsAccessGranted(await getStoredContactsPermissionStatus()))
      return createBackendSuccess([], 'fallback');

    const emails = await readContactEmails().catch(() => []);
    const identifiers = normalizeContactIdentifiersForHashing(emails).slice(0, CONTACT_MATCH_DAILY_LIMIT);
    return findUsersFromContacts(await Promise.all(identifiers.map(sha256Hex)));
  },
);
