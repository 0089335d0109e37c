import { isAuthNetworkError } from '@/core/backend/connectivity';

export const PHONE_AUTH_ERROR_MESSAGES = {
  invalid_number: "That doesn't look like a valid phone number for the selected country.",
  network: "We couldn't send that right now. Check your connection and try again.",
  expired_code: 'That code expired. Request a new one.',
  incorrect_code: "That code isn't right. Check it and try again.",
  rate_limited: 'Too many attempts. Try again in a moment.',
  unavailable: 'Phone sign-in is not available right now.',
  generic: "We couldn't verify that. Please try again.",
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
