import { hasTranslation } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import type { AuthServiceFailure } from '../serviceResult';
import type { AppleAuthErrorCode } from './providerErrors';
import { FAILURE_TEXT_BY_ACTION, isUnsafeAuthErrorMessage } from './serviceErrors';

export type AuthMessageContext = 'magic_link_send' | 'password_sign_in' | 'generic';

/** The message is a translation key or the backend's own sentence. */
export function localizeAuthServiceMessage(
  message: string,
  translate: Translate,
  context: AuthMessageContext = 'magic_link_send',
): string {
  const text = isUnsafeAuthErrorMessage(message) ? FAILURE_TEXT_BY_ACTION[context] : message.trim();
  return hasTranslation(text) ? translate(text) : text;
}

export function describeAuthFailure(failure: AuthServiceFailure, translate: Translate): string {
  return failure.mode === 'rate_limited'
    ? translate('auth.service.tooManyAttempts', { seconds: failure.retryAfterSeconds })
    : localizeAuthServiceMessage(failure.message, translate, 'generic');
}

/** Google has the same error codes as Apple, except "revoked". */
export function providerErrorAlertMessage(
  translate: Translate,
  provider: string,
  { errorCode }: { errorCode: AppleAuthErrorCode },
): string {
  if (provider !== 'google') return translate(`auth.appleErrors.${errorCode}`);
  return translate(`auth.googleErrors.${errorCode === 'revoked' ? 'generic' : errorCode}`);
}
