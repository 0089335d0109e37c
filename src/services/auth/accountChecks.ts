import type { BackendClient } from '@/core/backend/client';
import {
  BETA_ACCESS_CHECK_FAILED_MESSAGE,
  BETA_INVITE_ONLY_MESSAGE,
} from '@/domain/auth/errors/serviceMessages';
import { AUTH_SUCCESS, authFailure, type AuthServiceResult } from '@/domain/auth/serviceResult';

import { logAuthGate } from './authLog';
import { type AuthAnswer, requestAuth } from './authRequest';
import { isBetaInviteOnlyEnabled } from './betaProgram';

/** The backend answers the question only after `reserve_email_check` has counted the request. */
async function askAboutEmail(
  phase: string,
  client: BackendClient,
  email: string,
  question: 'is_beta_tester_approved' | 'does_email_have_account',
): Promise<AuthAnswer<boolean | null>> {
  const { error } = await requestAuth(phase, client.rpc('reserve_email_check', { p_email: email }));
  return error ? { error } : requestAuth(phase, client.rpc(question, { p_email: email }));
}

export async function checkBetaAuthAccess(
  client: BackendClient,
  email: string,
  action: string,
): Promise<AuthServiceResult> {
  if (!isBetaInviteOnlyEnabled()) return AUTH_SUCCESS;

  const { data, error } = await askAboutEmail(
    `beta_gate_${action}`,
    client,
    email,
    'is_beta_tester_approved',
  );
  if (error) {
    logAuthGate({ email, action, allowlistStatus: 'check_failed', message: error.message });
    return authFailure(BETA_ACCESS_CHECK_FAILED_MESSAGE, 'check_failed');
  }

  logAuthGate({ email, action, allowlistStatus: data ? 'approved' : 'not_approved', linkSent: false });
  return data ? AUTH_SUCCESS : authFailure(BETA_INVITE_ONLY_MESSAGE, 'invite_only_blocked');
}

/** Also returns false if the check fails, so that the person can still sign up. */
export async function checkEmailAccountExists(client: BackendClient, email: string): Promise<boolean> {
  const { data } = await askAboutEmail(
    'email_account_exists_check',
    client,
    email,
    'does_email_have_account',
  );
  return data === true;
}
