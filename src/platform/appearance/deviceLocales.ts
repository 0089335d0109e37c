import { getLocales } from 'expo-localization';

/** Most preferred first. */
export function getDeviceLanguageTags(): string[] {
  return getLocales().map((locale) => locale.languageTag);
}
