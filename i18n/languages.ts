/** In the order of every language picker. */
export const SUPPORTED_LANGUAGES = ['en', 'es', 'fr', 'pt'] as const;
export type AppLanguage = (typeof SUPPORTED_LANGUAGES)[number];

export const DEFAULT_APP_LANGUAGE = 'en' satisfies AppLanguage;

export const APP_LANGUAGE_LABELS: Record<AppLanguage, string> = {
  en: 'English',
  es: 'Español (España / Latinoamérica)',
  fr: 'Français',
  pt: 'Português (Brasil / Portugal)',
};

export const COUNTRY_AVAILABILITY = ['US', 'CA', 'MX'] as const;
export type AvailableCountry = (typeof COUNTRY_AVAILABILITY)[number];

export const COUNTRY_DEFAULT_LANGUAGE: Record<AvailableCountry, AppLanguage> = {
  US: 'en',
  CA: 'en',
  MX: 'es',
};

export const COUNTRY_SUPPORTED_LANGUAGES: Record<AvailableCountry, readonly AppLanguage[]> = {
  US: ['en', 'es', 'pt'],
  CA: ['en', 'fr', 'pt'],
  MX: ['es', 'en', 'pt'],
};

export function isSupportedLanguage(value: unknown): value is AppLanguage {
  return SUPPORTED_LANGUAGES.some((language) => language === value);
}

export function isCountryAvailable(value: unknown): value is AvailableCountry {
  return COUNTRY_AVAILABILITY.some((country) => country === value);
}
