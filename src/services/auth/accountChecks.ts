import type { BackendClient } from '@/core/backend/client';
import {
  BETA_ACCESS_CHECK_FAILED_MESSAGE,
  BETA_INVITE_ONLY_MESSAGE,
} from '@/domain/auth/errors/serviceMessages';
import { AUTH_SUCCESS, authFailure, type AuthServiceResult } from '@/domain/auth/serviceResult';

import { logAuthGate } from './authLog';
import { requestAuth } from './authRequest';
import { isBetaInviteOnlyEnabled } from './betaProgram';

/** While the beta is by invitation, a check that cannot be made refuses too. */
export async function checkBetaAuthAccess(
  client: BackendClient,
  email: string,
  action: string,
): Promise<AuthServiceResult> {
  if (!isBetaInviteOnlyEnabled()) return AUTH_SUCCESS;

  const { data, error } = await requestAuth(
    `beta_gate_${action}`,
    client.rpc('is_beta_tester_approved', { p_email: email }),
  );
  if (error) {
    logAuthGate({ email, action, allowlistStatus: 'check_failed', message: error.message });
    return authFailure(BETA_ACCESS_CHECK_FAILED_MESSAGE, 'check_failed');
  }

  logAuthGate({ email, action, allowlistStatus: data ? 'approved' : 'not_approved', linkSent: false });
  return data ? AUTH_SUCCESS : authFailure(BETA_INVITE_ONLY_MESSAGE, 'invite_only_blocked');
}

/** False also when the check fails, which never stops a sign-up. */
export async function checkEmailAccountExists(client: BackendClient, email: string): Promise<boolean> {
  const { data } = await requestAuth(
    'email_account_exists_check',
    client.rpc('does_email_have_account', { p_email: email }),
  );
  return data === true;
}
