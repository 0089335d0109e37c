import { hasTranslation } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { FAILURE_TEXT_BY_ACTION, isUnsafeAuthErrorMessage } from './serviceErrors';

export type AuthMessageContext = 'magic_link_send' | 'password_sign_in' | 'generic';

/** The message of any auth service, in the member's language. A raw payload never gets through. */
export function localizeAuthServiceMessage(
  message: string,
  translate: Translate,
  context: AuthMessageContext = 'magic_link_send',
): string {
  const text = isUnsafeAuthErrorMessage(message) ? FAILURE_TEXT_BY_ACTION[context] : message.trim();
  return hasTranslation(text) ? translate(text) : translateKnownCopy(text, translate);
}
