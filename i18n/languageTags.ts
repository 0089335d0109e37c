import { type AppLanguage, DEFAULT_APP_LANGUAGE, isSupportedLanguage } from './languages';

export function normalizeAppLanguageTag(value: unknown): string {
  return typeof value === 'string' ? value.trim().toLowerCase().replaceAll('_', '-') : '';
}

export function coerceAppLanguage(value: unknown): AppLanguage {
  const [subtag] = normalizeAppLanguageTag(value).split('-');
  return isSupportedLanguage(subtag) ? subtag : DEFAULT_APP_LANGUAGE;
}

export function resolveLanguageFromDeviceTags(tags: unknown): AppLanguage {
  if (!Array.isArray(tags)) return DEFAULT_APP_LANGUAGE;

  for (const tag of tags) {
    const language = coerceAppLanguage(tag);
    if (language !== DEFAULT_APP_LANGUAGE || normalizeAppLanguageTag(tag).startsWith('en')) return language;
  }
  return DEFAULT_APP_LANGUAGE;
}

interface AppLanguageSources {
  profilePreferredLanguage?: string | null;
  persistedLanguage?: string | null;
  hasCompletedLanguagePrompt?: boolean;
  deviceTags?: readonly string[];
}

export function resolveAppLanguage(sources: AppLanguageSources): AppLanguage {
  const chosen = sources.profilePreferredLanguage?.trim() || sources.persistedLanguage?.trim();
  if (chosen) return coerceAppLanguage(chosen);
  return sources.hasCompletedLanguagePrompt
    ? DEFAULT_APP_LANGUAGE
    : resolveLanguageFromDeviceTags(sources.deviceTags);
}
