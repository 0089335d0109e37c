import { createInstance } from 'i18next';

import { type AppLanguage, DEFAULT_APP_LANGUAGE } from './languages';
import { coerceAppLanguage } from './languageTags';
import spanishLanguageNames from './locales/es/language.json';
import frenchLanguageNames from './locales/fr/language.json';
import portugueseLanguageNames from './locales/pt/language.json';
import { namesInTexts } from './namesInTexts';
import { replacePluralRules } from './pluralRules';
import { readingDirection } from './readingDirection';
import { bundle as englishAtStart } from './start.generated';
import type { Translate, TranslationKey } from './translationKey';

const NAMESPACE = 'translation';

const BUNDLE_LOADERS: Record<AppLanguage, (() => Promise<{ bundle: object }>) | null> = {
  en: null,
  es: () => import('./es.generated'),
  fr: () => import('./fr.generated'),
  pt: () => import('./pt.generated'),
};

replacePluralRules();
export const i18n = createInstance().use(namesInTexts).use(readingDirection);

// The English texts of the first screens are ready as soon as this module loads, and `allEnglish` adds the rest. The
// other languages start with only their language names, which the language pickers show.
void i18n.init({
  lng: DEFAULT_APP_LANGUAGE,
  fallbackLng: DEFAULT_APP_LANGUAGE,
  resources: {
    en: { [NAMESPACE]: englishAtStart },
    es: { [NAMESPACE]: { language: spanishLanguageNames } },
    fr: { [NAMESPACE]: { language: frenchLanguageNames } },
    pt: { [NAMESPACE]: { language: portugueseLanguageNames } },
  },
  initAsync: false,
  nsSeparator: false,
  returnEmptyString: true,
  interpolation: { escapeValue: false },
  postProcess: [namesInTexts.name, readingDirection.name],
});

/** Components use `useAppTranslation` instead, which rerenders them when the language changes. */
export const t: Translate = (key, values) => i18n.t(key, { ...values });

export function translatorFor(language: AppLanguage): Translate {
  return (key, values) => i18n.t(key, { ...values, lng: language });
}

export function getCurrentLanguage(): AppLanguage {
  return coerceAppLanguage(i18n.language);
}

/** Use this for a key that is built from outside data. */
export function hasTranslation(key: string): key is TranslationKey {
  return [key, `${key}_other`].some(
    (stored) => typeof i18n.getResource(DEFAULT_APP_LANGUAGE, NAMESPACE, stored) === 'string',
  );
}

export function addTexts(language: AppLanguage, bundle: object): void {
  i18n.addResourceBundle(language, NAMESPACE, bundle, true, true);
}

export async function syncI18nLocaleResources(language: AppLanguage): Promise<void> {
  const loaded = await BUNDLE_LOADERS[language]?.();
  if (loaded) addTexts(language, loaded.bundle);
}

let latestSwitch = 0;

/** If several calls overlap, the language of the latest one is used. */
export async function initI18n(tag: string = DEFAULT_APP_LANGUAGE): Promise<typeof i18n> {
  const thisSwitch = ++latestSwitch;
  const requested = coerceAppLanguage(tag);
  if (requested === i18n.language) return i18n;

  const language = await syncI18nLocaleResources(requested).then(
    () => requested,
    () => DEFAULT_APP_LANGUAGE,
  );
  if (thisSwitch === latestSwitch) await i18n.changeLanguage(language);
  return i18n;
}
