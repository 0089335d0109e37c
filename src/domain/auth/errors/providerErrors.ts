import { isAuthNetworkError } from '@/core/backend/connectivity';

export type GoogleAuthErrorCode = 'unavailable' | 'network' | 'missing_token' | 'busy' | 'generic';
export type AppleAuthErrorCode = GoogleAuthErrorCode | 'revoked';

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
