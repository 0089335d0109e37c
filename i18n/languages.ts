/** The language pickers use this order. */
export const SUPPORTED_LANGUAGES = ['en', 'es', 'fr', 'pt'] as const;
export type AppLanguage = (typeof SUPPORTED_LANGUAGES)[number];

export const DEFAULT_APP_LANGUAGE = 'en' satisfies AppLanguage;

export const COUNTRY_AVAILABILITY = ['US', 'CA', 'MX'] as const;

export function isSupportedLanguage(value: unknown): value is AppLanguage {
  return SUPPORTED_LANGUAGES.some((language) => language === value);
}
