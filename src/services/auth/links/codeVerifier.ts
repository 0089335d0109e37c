import {
  createSupabaseAuthStorage,
  peekLatestCodeVerifier,
  resolveSupabaseAuthStorageKeyCandidates,
} from '@/core/storage/authStorage';
import { type AuthRefusal, isUnansweredByAuth } from '@/domain/auth/errors/serviceErrors';

const storage = createSupabaseAuthStorage();
const getKey = () => resolveSupabaseAuthStorageKeyCandidates()[1] ?? '';

/** The secret that proves that a link was requested on this device. */
export const readCodeVerifier = () => storage.getItem(getKey());
export const removeCodeVerifier = () => storage.removeItem(getKey());

/**
 * Restores the right verifier if a request for a link fails. The client replaces the verifier before each request, and
 * removes it if the request is refused. That would break two kinds of links:
 * - an earlier link that is already in the inbox, when a second request is refused as too soon
 * - the new link itself, when its e-mail was sent but the response got lost
 */
export async function restoreVerifierOnFailure<Answer extends { error: AuthRefusal | null }>(
  send: () => Promise<Answer>,
): Promise<Answer> {
  const earlier = await readCodeVerifier();
  const answer = await send();
  if (!answer.error) return answer;

  const verifier = isUnansweredByAuth(answer.error) ? peekLatestCodeVerifier() : earlier;
  if (verifier) await storage.setItem(getKey(), verifier).catch(() => undefined);
  return answer;
}
