import { HOUR_MS } from '@/core/time/durations';
import { isFiniteNumber, parseJson, readRecord } from '@/core/values/read';
import { isInviteToken } from '@/domain/events/social/inviteLinks';
import { secureStorage } from '@/platform/storage/secureStorage';

const KEPT_FOR_MS = 12 * HOUR_MS;

function createTokenSlot(name: string) {
  // `secureStorage` doesn't allow colons in keys.
  const key = name.replaceAll(':', '.');

  return {
    async store(eventId: string, token: string): Promise<boolean> {
      if (!isInviteToken(token)) return false;
      return secureStorage.setItem(key, JSON.stringify({ eventId, token, createdAt: Date.now() })).then(
        () => true,
        () => false,
      );
    },

    async take(eventId: string): Promise<string | null> {
      try {
        const kept = readRecord(parseJson(await secureStorage.getItem(key)));
        await secureStorage.removeItem(key);

        const age = isFiniteNumber(kept.createdAt) ? Date.now() - kept.createdAt : -1;
        const isFresh = age >= 0 && age <= KEPT_FOR_MS;
        return isFresh && kept.eventId === eventId && isInviteToken(kept.token) ? kept.token : null;
      } catch {
        return null;
      }
    },
  };
}

export const { store: storePendingUnlistedInviteSecret, take: takePendingUnlistedInviteSecret } =
  createTokenSlot('oravine:auth:pending-unlisted-invite:v1');

export const { store: storePendingRecipientEmailInviteSecret, take: takePendingRecipientEmailInviteSecret } =
  createTokenSlot('oravine:auth:pending-recipient-email-invite:v1');

export async function clearPendingInviteSecrets(): Promise<void> {
  // Taking a token deletes it, even if the given event doesn't match.
  await Promise.all([takePendingUnlistedInviteSecret(''), takePendingRecipientEmailInviteSecret('')]);
}
