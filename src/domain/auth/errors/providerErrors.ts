import { isAuthNetworkError } from '@/core/backend/connectivity';

export const APPLE_AUTH_ERROR_MESSAGES = {
  unavailable: 'Apple Sign In is not available on this device.',
  network: "We couldn't connect with Apple right now. Try again in a moment.",
  missing_token: "We couldn't finish signing in with Apple. Please try again.",
  revoked: 'Your Apple sign-in needs to be renewed. Please authenticate again.',
  busy: 'Apple sign-in is already in progress.',
  generic: "We couldn't sign in with Apple. Please try again.",
} as const;

export const GOOGLE_AUTH_ERROR_MESSAGES = {
  unavailable: 'Google Sign In is not available on this device.',
  network: "We couldn't connect with Google right now. Try again in a moment.",
  missing_token: "We couldn't finish signing in with Google. Please try again.",
  busy: 'Google sign-in is already in progress.',
  generic: "We couldn't sign in with Google. Please try again.",
} as const;

export type AppleAuthErrorCode = keyof typeof APPLE_AUTH_ERROR_MESSAGES;
export type GoogleAuthErrorCode = keyof typeof GOOGLE_AUTH_ERROR_MESSAGES;

type ProviderFailure = { mode?: string; rawMessage?: string };

export function mapAppleAuthErrorCode({ mode, rawMessage = '' }: ProviderFailure): AppleAuthErrorCode {
  const cannotConnect = /(could not|couldn't|cannot) connect|could not be connected/i.test(rawMessage);
  if (cannotConnect || isAuthNetworkError(rawMessage)) return 'network';
  if (/revoked|invalid_grant|user disabled/i.test(rawMessage)) return 'revoked';
  if (/identity token|missing.?token/i.test(rawMessage)) return 'missing_token';
  if (/already in progress/i.test(rawMessage)) return 'busy';
  return mode === 'unavailable' ? 'unavailable' : 'generic';
}

export function mapGoogleAuthErrorCode({ mode, rawMessage = '' }: ProviderFailure): GoogleAuthErrorCode {
  if (isAuthNetworkError(rawMessage)) return 'network';
  if (/id ?token|missing.?token/i.test(rawMessage)) return 'missing_token';
  if (/already in progress/i.test(rawMessage)) return 'busy';
  return mode === 'unavailable' ? 'unavailable' : 'generic';
}
