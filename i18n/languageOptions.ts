import { t, translatorFor } from './i18n';
import { type AppLanguage, SUPPORTED_LANGUAGES } from './languages';
import type { Translate } from './translationKey';

export interface AppLanguageOption {
  code: AppLanguage;
  /** The language's name in the current language. */
  label: string;
  /** The language's name in that language itself. */
  nativeLabel: string;
}

function nameLanguage(code: AppLanguage, translate: Translate): string {
  const key = `language.profileLanguages.${code}` as const;
  const name = translate(key);
  return name === key ? code.toUpperCase() : name;
}

export function listAppLanguageOptions(translate: Translate = t): AppLanguageOption[] {
  return SUPPORTED_LANGUAGES.map((code) => ({
    code,
    label: nameLanguage(code, translate),
    nativeLabel: nameLanguage(code, translatorFor(code)),
  }));
}
