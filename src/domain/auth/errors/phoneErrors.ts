import { isAuthNetworkError } from '@/core/backend/connectivity';

export const PHONE_AUTH_ERROR_MESSAGES = {
  invalid_number: 'outcomes.phoneInvalidNumber',
  network: 'outcomes.phoneNetwork',
  expired_code: 'outcomes.phoneExpiredCode',
  incorrect_code: 'outcomes.phoneIncorrectCode',
  rate_limited: 'outcomes.phoneRateLimited',
  unavailable: 'outcomes.phoneUnavailable',
  generic: 'outcomes.phoneNotVerified',
} as const;

type PhoneFailure = { mode?: string; rawMessage?: string };

export function mapPhoneAuthErrorCode({
  mode,
  rawMessage = '',
}: PhoneFailure): keyof typeof PHONE_AUTH_ERROR_MESSAGES {
  if (mode === 'unavailable' || mode === 'rate_limited') return mode;
  if (mode === 'validation') return 'invalid_number';
  if (isAuthNetworkError(rawMessage)) return 'network';
  if (/expired/i.test(rawMessage)) return 'expired_code';
  return /invalid|otp_disabled/i.test(rawMessage) ? 'incorrect_code' : 'generic';
}

export function mapPhoneAuthUserFacingMessage(failure: PhoneFailure): string {
  return PHONE_AUTH_ERROR_MESSAGES[mapPhoneAuthErrorCode(failure)];
}
