import { getAuthSession } from '@/core/session/sessionStore';
import { authenticatedSessionMatchesEmail } from '@/domain/auth/credentials';
import { ACCOUNT_SWITCH_FAILED_MESSAGE } from '@/domain/auth/errors/serviceMessages';

import { abortIncompleteAuthSession, hydrateAuthSession } from './session';

export async function assertAuthenticatedSessionMatchesEmail(
  typedEmail: string,
): Promise<{ ok: true } | { ok: false; message: string }> {
  await hydrateAuthSession({ force: true });
  return authenticatedSessionMatchesEmail(typedEmail, getAuthSession().email)
    ? { ok: true }
    : { ok: false, message: ACCOUNT_SWITCH_FAILED_MESSAGE };
}

export async function abortAuthSessionOnEmailMismatch(typedEmail: string): Promise<boolean> {
  const { ok } = await assertAuthenticatedSessionMatchesEmail(typedEmail);
  if (!ok) await abortIncompleteAuthSession();
  return ok;
}
