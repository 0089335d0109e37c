/*
 * Finds the display names of profile languages through translation keys, for a single code or for
 * the whole list of selectable codes.
 */
import { hasTranslation, t } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { PROFILE_LANGUAGE_CODES } from '@/domain/onboarding/profileOptions';

export function profileLanguageI18nKey(code: string): string {
  return `language.profileLanguages.${code}`;
}

export function resolveProfileLanguageLabel(code: string, translate: Translate = t): string {
  const key = profileLanguageI18nKey(code.trim());
  // A code without a translation is shown in capitals, so " xx " becomes "XX".
  return hasTranslation(key) ? translate(key) : code.trim().toUpperCase();
}

export function listProfileLanguageOptions(translate: Translate = t): { code: string; label: string }[] {
  return PROFILE_LANGUAGE_CODES.map((code) => ({
    code,
    label: resolveProfileLanguageLabel(code, translate),
  }));
}
