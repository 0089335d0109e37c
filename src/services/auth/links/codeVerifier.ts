import {
  createSupabaseAuthStorage,
  peekLatestCodeVerifier,
  resolveSupabaseAuthStorageKeyCandidates,
} from '@/core/storage/authStorage';
import { type AuthRefusal, isUnansweredByAuth } from '@/domain/auth/errors/serviceErrors';

const storage = createSupabaseAuthStorage();
const getKey = () => resolveSupabaseAuthStorageKeyCandidates()[1] ?? '';

/** The secret that proves that a link's code was asked for on this device. */
export const readCodeVerifier = () => storage.getItem(getKey());
export const removeCodeVerifier = () => storage.removeItem(getKey());

/**
 * The client replaces the verifier before each request for a link, and drops it when the request is refused. An
 * impatient second request would so break the link that is already in the inbox, and one whose answer is lost the link
 * in its own mail.
 */
export async function keepVerifierUnlessSent<Answer extends { error: AuthRefusal | null }>(
  send: () => Promise<Answer>,
): Promise<Answer> {
  const earlier = await readCodeVerifier();
  const answer = await send();
  if (!answer.error) return answer;

  const verifier = isUnansweredByAuth(answer.error) ? peekLatestCodeVerifier() : earlier;
  if (verifier) await storage.setItem(getKey(), verifier).catch(() => undefined);
  return answer;
}
