import { backendSettings } from '@config/backend';
import { getCurrentLanguage, t } from '@i18n/i18n';

import { parseAuthRateLimitRetrySeconds } from '@/core/backend/authRateLimit';
import { isAuthNetworkError, isLostRequestMessage } from '@/core/backend/connectivity';
import { containsAny } from '@/core/text/words';

import { authFailure, type AuthServiceFailure } from '../serviceResult';
import {
  AUTH_NETWORK_ERROR_USER_MESSAGE,
  AUTH_TEMPORARY_GENERIC_USER_MESSAGE,
  AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE,
  AUTH_TEMPORARY_PASSWORD_USER_MESSAGE,
  PASSWORD_SIGN_IN_EMAIL_NOT_CONFIRMED_MESSAGE,
  PASSWORD_SIGN_IN_INVALID_CREDENTIALS_MESSAGE,
  PASSWORD_SIGN_IN_INVALID_EMAIL_MESSAGE,
} from './serviceMessages';

export const FAILURE_TEXT_BY_ACTION = {
  magic_link_send: AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE,
  sign_up_send: AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE,
  password_reset: AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE,
  otp: AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE,
  password_sign_in: AUTH_TEMPORARY_PASSWORD_USER_MESSAGE,
  generic: AUTH_TEMPORARY_GENERIC_USER_MESSAGE,
} as const;

export type AuthServiceAction = keyof typeof FAILURE_TEXT_BY_ACTION;

/** Status 0 means that the request got no response. */
export type AuthRefusal = { message: string; status?: number | null };

export const isUnansweredByAuth = ({ status }: AuthRefusal) => status === 0;

export type NormalizedAuthServiceError = {
  category: 'temporary_service_failure' | 'network' | 'unknown';
  retryable: boolean;
  status: number | null;
  userMessage: string;
};

const OUTAGE_STATUSES = [502, 503, 504];
const OUTAGE_FRAGMENTS = [
  ...OUTAGE_STATUSES.map(String),
  'gateway timed out',
  'gateway timeout',
  'bad gateway',
  'service unavailable',
  'cloudflare',
];
const REQUEST_DETAILS = [
  'statustext',
  'statuscode',
  'redirect_to',
  'emailredirectto',
  '/auth/v1/',
  'http://',
  'https://',
];
const NO_ACCOUNT_FRAGMENTS = [
  'signups not allowed for otp',
  'user not found',
  'no user found',
  'account not found',
  'invalid login credentials',
];

const mentions = (message: string, fragments: readonly string[]) =>
  containsAny(message.toLowerCase(), fragments);

export function isTemporaryAuthServiceFailure(message: string, status?: number | null): boolean {
  return OUTAGE_STATUSES.includes(status ?? 0) || mentions(message, OUTAGE_FRAGMENTS);
}

export function isUnsafeAuthErrorMessage(message: string): boolean {
  return (
    /^\s*([{[]|$)/.test(message) || mentions(message, [...REQUEST_DETAILS, backendSettings.hostedDomain])
  );
}

export function isSignInAccountNotFoundMessage(message: string): boolean {
  return mentions(message, NO_ACCOUNT_FRAGMENTS);
}

export function isUserAlreadyRegisteredMessage(message: string): boolean {
  return (
    mentions(message, ['user already exists', 'email address is already']) ||
    (mentions(message, ['already']) && mentions(message, ['registered']))
  );
}

export function normalizeAuthServiceError(
  { message, status = null }: AuthRefusal,
  action: AuthServiceAction = 'generic',
): NormalizedAuthServiceError {
  const hidden = { retryable: true, status, userMessage: FAILURE_TEXT_BY_ACTION[action] };
  if (isTemporaryAuthServiceFailure(message, status))
    return { ...hidden, category: 'temporary_service_failure' };
  if (status === 0 || isLostRequestMessage(message) || mentions(message, ['err_network', 'timeout']))
    return { ...hidden, category: 'network' };
  if (isUnsafeAuthErrorMessage(message)) return { ...hidden, category: 'unknown' };
  // The backend's messages are only in English.
  const userMessage = getCurrentLanguage() === 'en' ? message.trim() : hidden.userMessage;
  return { category: 'unknown', retryable: false, status, userMessage };
}

export function mapAuthOtpError(error: AuthRefusal, action: AuthServiceAction): AuthServiceFailure {
  if (isUnansweredByAuth(error)) return authFailure('errors.unanswered', 'unanswered');
  const retryAfterSeconds = parseAuthRateLimitRetrySeconds(error.message, error.status);
  if (retryAfterSeconds)
    return { ok: false, mode: 'rate_limited', message: error.message, retryAfterSeconds };
  return authFailure(normalizeAuthServiceError(error, action).userMessage);
}

/** The backend returns the same error for a wrong code and an expired one. */
export const isCodeRefused = ({ message }: AuthRefusal) =>
  mentions(message, ['token has expired', 'token is invalid']);

export function mapEmailCodeError(error: AuthRefusal): AuthServiceFailure {
  if (isCodeRefused(error)) return authFailure(t('auth.service.wrongCode'));
  return isUnansweredByAuth(error)
    ? authFailure(normalizeAuthServiceError(error).userMessage)
    : mapAuthOtpError(error, 'generic');
}

export function mapPasswordSignInErrorMessage(error: AuthRefusal): string {
  const { message } = error;
  if (mentions(message, ['invalid login credentials'])) return PASSWORD_SIGN_IN_INVALID_CREDENTIALS_MESSAGE;
  if (mentions(message, ['invalid email', 'unable to validate email']))
    return PASSWORD_SIGN_IN_INVALID_EMAIL_MESSAGE;
  if (mentions(message, ['email not confirmed'])) return PASSWORD_SIGN_IN_EMAIL_NOT_CONFIRMED_MESSAGE;

  const { retryable, userMessage } = normalizeAuthServiceError(error, 'password_sign_in');
  return !retryable && isAuthNetworkError(message) ? AUTH_NETWORK_ERROR_USER_MESSAGE : userMessage;
}

export const isPasswordUnchanged = (message: string) =>
  mentions(message, ['different from the old', 'same password']);

/** The result is already translated. */
export function mapPasswordUpdateError(message: string): string {
  if (isPasswordUnchanged(message)) return t('auth.service.passwordUnchanged');
  if (mentions(message, ['weak', 'easy to guess', 'should contain'])) return t('auth.service.passwordWeak');
  if (mentions(message, ['at least', 'too short'])) return t('auth.service.passwordTooShort');
  if (mentions(message, ['reauthentication'])) return t('auth.biometric.timedOut');
  if (mentions(message, ['session', 'jwt'])) return t('auth.recoverySessionMissingBody');
  return t('auth.temporaryServiceFailureGeneric');
}
