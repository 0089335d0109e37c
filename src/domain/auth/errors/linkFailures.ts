import { isAuthNetworkError } from '@/core/backend/connectivity';
import { trimToEmpty } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';

import { isSignInAccountNotFoundMessage } from './serviceErrors';
import { AUTH_CALLBACK_NO_ACCOUNT_MESSAGE } from './serviceMessages';

/** Each row contains the kind of failure, the text for most links, and the text for a recovery link. */
const TEXT_KEYS = [
  ['timeout', 'auth.callbackTimedOut', 'auth.callbackTimedOut'],
  ['network', 'auth.temporaryServiceFailureGeneric', 'auth.temporaryServiceFailureGeneric'],
  ['recovery_session_missing', 'auth.recoverySessionMissingBody', 'auth.recoverySessionMissingBody'],
  ['missing_credentials', 'auth.linkMissingCredentials', 'auth.linkMissingCredentials'],
  ['already_used', 'auth.linkAlreadyUsedDescription', 'auth.resetLinkAlreadyUsedBody'],
  ['expired', 'auth.linkExpiredDescription', 'auth.resetLinkExpiredBody'],
  ['invalid', 'auth.linkInvalidDescription', 'auth.resetLinkInvalidBody'],
] as const;

export type AuthLinkFailureKind = (typeof TEXT_KEYS)[number][0] | 'unknown';

export const AUTH_RECOVERY_SESSION_MISSING_USER_MESSAGE = 'auth.recoverySessionMissingBody';
export const AUTH_LINK_MISSING_CREDENTIALS_USER_MESSAGE = 'auth.linkMissingCredentials';
export const AUTH_EXCHANGE_TIMED_OUT = 'auth_callback_timed_out';

const NO_RECOVERY_FRAGMENTS = [
  'auth session missing',
  'recovery session missing',
  'could not start a password-reset session',
  'does not match the signed-in account',
];
const NO_CREDENTIALS_FRAGMENTS = [
  'did not include credentials',
  'missing sign-in details',
  'missing authorization',
  'no credentials',
];

/** A missing code verifier counts too, because the exchange that used the code also removed the verifier. */
export function isLikelyAlreadyConsumedExchangeError(message: string): boolean {
  return /already (been )?used/i.test(message) || (/code/i.test(message) && /verifier/i.test(message));
}

export function classifyAuthLinkFailure(message: string | null | undefined): AuthLinkFailureKind {
  const trimmed = trimToEmpty(message);
  const alreadyMapped = TEXT_KEYS.find(([, key, recoveryKey]) => trimmed === key || trimmed === recoveryKey);
  if (alreadyMapped) return alreadyMapped[0];

  const text = trimmed.toLowerCase();
  if (text === AUTH_EXCHANGE_TIMED_OUT || text.includes('taking longer than expected')) return 'timeout';
  if (isAuthNetworkError(text)) return 'network';
  if (containsAny(text, NO_RECOVERY_FRAGMENTS)) return 'recovery_session_missing';
  if (containsAny(text, NO_CREDENTIALS_FRAGMENTS)) return 'missing_credentials';
  if (isLikelyAlreadyConsumedExchangeError(text) || text.includes('flow_state_expired'))
    return 'already_used';
  if (/otp_expired|\bexpired\b/.test(text)) return 'expired';
  return text.includes('invalid') && containsAny(text, ['token', 'link', 'otp', 'code', 'flow state'])
    ? 'invalid'
    : 'unknown';
}

export function authLinkFailureI18nKey(kind: AuthLinkFailureKind, recovery = false) {
  return (
    TEXT_KEYS.find(([candidate]) => candidate === kind)?.[recovery ? 2 : 1] ??
    'auth.temporaryServiceFailureGeneric'
  );
}

export function mapAuthLinkFailureMessage(message: string | null | undefined, { recovery = false } = {}) {
  return authLinkFailureI18nKey(classifyAuthLinkFailure(message), recovery);
}

export function mapAuthCallbackErrorMessage(message: string): string {
  return isSignInAccountNotFoundMessage(message)
    ? AUTH_CALLBACK_NO_ACCOUNT_MESSAGE
    : mapAuthLinkFailureMessage(message);
}
