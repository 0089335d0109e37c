import { t } from '@i18n/i18n';

import { parseAuthRateLimitRetrySeconds } from '@/core/backend/authRateLimit';
import { getSupabaseSafe } from '@/core/backend/client';
import { mapPhoneAuthErrorCode, PHONE_AUTH_ERROR_MESSAGES } from '@/domain/auth/errors/phoneErrors';
import { type AuthRefusal, isCodeRefused } from '@/domain/auth/errors/serviceErrors';
import { AUTH_SUCCESS, authFailure, type AuthServiceResult } from '@/domain/auth/serviceResult';

import { logAuthPhase } from '../authLog';
import { requestAuth } from '../authRequest';

const UNAVAILABLE = authFailure(PHONE_AUTH_ERROR_MESSAGES.unavailable, 'unavailable');

let isSending = false;
let isVerifying = false;

function failFrom(step: 'send' | 'verify', refusal: AuthRefusal): AuthServiceResult {
  const { message, status = null } = refusal;
  logAuthPhase(`phone_otp_${step}_failed`, { status, message }, 'warn');
  const retryAfterSeconds = parseAuthRateLimitRetrySeconds(message, status);
  if (retryAfterSeconds) {
    return {
      ok: false,
      mode: 'rate_limited',
      message: PHONE_AUTH_ERROR_MESSAGES.rate_limited,
      retryAfterSeconds,
    };
  }
  if (step === 'verify' && isCodeRefused(refusal)) return authFailure('auth.service.wrongCode');
  if (step === 'send' && status === 0) return authFailure('errors.unanswered', 'unanswered');
  const code = status === 0 ? 'network' : mapPhoneAuthErrorCode({ rawMessage: message });
  // When sending a code, the backend's "invalid" refers to the phone number.
  return authFailure(
    PHONE_AUTH_ERROR_MESSAGES[step === 'send' && code === 'incorrect_code' ? 'invalid_number' : code],
  );
}

/** `phone` must be in E.164 format. */
export async function sendPhoneSignInOtp(phone: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return UNAVAILABLE;
  if (isSending) return authFailure(t('auth.service.sendingInProgress'));

  isSending = true;
  logAuthPhase('phone_otp_send_start');
  const { error } = await requestAuth('phoneSendOtp', client.auth.signInWithOtp({ phone }));
  isSending = false;

  if (error) return failFrom('send', error);
  logAuthPhase('phone_otp_send_success');
  return AUTH_SUCCESS;
}

export async function verifyPhoneSignInOtp(phone: string, code: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  const token = code.trim();
  if (!client) return UNAVAILABLE;
  if (!token) return authFailure(PHONE_AUTH_ERROR_MESSAGES.incorrect_code);
  if (isVerifying) return authFailure(t('auth.service.verifyingInProgress'));

  isVerifying = true;
  logAuthPhase('phone_otp_verify_start');
  const { data, error } = await requestAuth(
    'phoneVerifyOtp',
    client.auth.verifyOtp({ phone, token, type: 'sms' }),
  );
  isVerifying = false;

  if (error) return failFrom('verify', error);
  logAuthPhase('phone_otp_verify_success');
  return { ...AUTH_SUCCESS, userId: data.session?.user.id };
}
