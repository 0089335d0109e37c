import type { Translate } from '@i18n/translationKey';

import { USERNAME_MAX_LENGTH, USERNAME_MIN_LENGTH, type UsernameRefusal } from '../profile/usernames';

export function resolveUsernameValidationCopy(
  reason: UsernameRefusal | undefined,
  translate: Translate,
): string {
  return translate(`auth.usernameValidation.${reason ?? 'invalid'}`, {
    min: USERNAME_MIN_LENGTH,
    max: USERNAME_MAX_LENGTH,
  });
}
