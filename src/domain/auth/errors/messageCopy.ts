import { hasTranslation } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate, TranslationKey } from '@i18n/translationKey';

import { isKeyOf } from '@/core/values/read';

import type { AuthServiceFailure } from '../serviceResult';
import { type AppleAuthErrorCode, GOOGLE_AUTH_ERROR_MESSAGES } from './providerErrors';
import { FAILURE_TEXT_BY_ACTION, isUnsafeAuthErrorMessage } from './serviceErrors';
import {
  AUTH_TEMPORARY_GENERIC_USER_MESSAGE,
  AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE,
  AUTH_TEMPORARY_PASSWORD_USER_MESSAGE,
} from './serviceMessages';

export type AuthMessageContext = 'magic_link_send' | 'password_sign_in' | 'generic';

const TEMPORARY_FAILURE_KEYS = new Map<string, TranslationKey>([
  [AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE, 'auth.temporaryServiceFailureMagicLink'],
  [AUTH_TEMPORARY_PASSWORD_USER_MESSAGE, 'auth.temporaryServiceFailurePassword'],
  [AUTH_TEMPORARY_GENERIC_USER_MESSAGE, 'auth.temporaryServiceFailureGeneric'],
]);

/** The message of any auth service, in the member's language. A raw payload never gets through. */
export function localizeAuthServiceMessage(
  message: string,
  translate: Translate,
  context: AuthMessageContext = 'magic_link_send',
): string {
  const text = isUnsafeAuthErrorMessage(message) ? FAILURE_TEXT_BY_ACTION[context] : message.trim();
  const key = TEMPORARY_FAILURE_KEYS.get(text) ?? text;
  return hasTranslation(key) ? translate(key) : translateKnownCopy(text, translate);
}

/** Why a mail or its code was refused, where no countdown is shown. */
export function describeAuthFailure(failure: AuthServiceFailure, translate: Translate): string {
  return failure.mode === 'rate_limited'
    ? translate('auth.service.tooManyAttempts', { seconds: failure.retryAfterSeconds })
    : localizeAuthServiceMessage(failure.message, translate, 'generic');
}

/** Google's codes are Apple's without "revoked". */
export function providerErrorAlertMessage(
  translate: Translate,
  provider: string,
  { errorCode }: { errorCode: AppleAuthErrorCode },
): string {
  if (provider !== 'google') return translate(`auth.appleErrors.${errorCode}`);
  return translate(
    `auth.googleErrors.${isKeyOf(GOOGLE_AUTH_ERROR_MESSAGES, errorCode) ? errorCode : 'generic'}`,
  );
}
