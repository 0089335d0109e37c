import { create } from 'zustand';

import { initI18n } from '@i18n/i18n';
import { type AppLanguage, DEFAULT_APP_LANGUAGE } from '@i18n/languages';
import { coerceAppLanguage, resolveAppLanguage } from '@i18n/languageTags';

import { createQueue } from '@/core/async/queue';
import { getDeviceLanguageTags } from '@/platform/appearance/deviceLocales';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';
import { syncPreferredLanguageToProfile } from '@/services/settings/preferredLanguage';

export const APP_LOCALE_STORAGE_KEY = 'oravine.app_locale_v1';
export const LANGUAGE_PROMPT_STORAGE_KEY = 'oravine.language_prompt_v1';

interface LocaleState {
  language: AppLanguage;
  hydrated: boolean;
  hasCompletedLanguagePrompt: boolean;
  /** Moves whenever a profile read that is under way may have become older than the device's choice. */
  languageRevision: number;
  hydrate: () => Promise<void>;
  /** With both flags false it only previews the language. */
  setLanguage: (code: string, options?: { persist?: boolean; syncProfile?: boolean }) => Promise<void>;
  completeLanguagePrompt: () => Promise<void>;
  applyLanguageFromProfile: (code: string, read: { revisionAtFetchStart: number }) => Promise<void>;
}

// A choice that cannot be read or stored still holds for this run.
const read = (key: string) => keyValueStorage.getItem(key).catch(() => null);
const store = (key: string, value: string) => keyValueStorage.setItem(key, value).catch(() => {});

export const useLocaleStore = create<LocaleState>((set, get) => {
  const enqueueProfileWrite = createQueue();
  let unsyncedChoices = 0;

  const raiseRevision = () => set(({ languageRevision }) => ({ languageRevision: languageRevision + 1 }));

  function show(language: AppLanguage) {
    set({ language });
    return initI18n(language);
  }

  /** Until the write has landed, any read of the profile still answers the old language. */
  async function writeToProfile(language: AppLanguage) {
    unsyncedChoices += 1;
    await enqueueProfileWrite(() => syncPreferredLanguageToProfile(language)).catch(() => false);
    unsyncedChoices -= 1;
    raiseRevision();
  }

  return {
    language: DEFAULT_APP_LANGUAGE,
    hydrated: false,
    hasCompletedLanguagePrompt: false,
    languageRevision: 0,

    async hydrate() {
      if (get().hydrated) return;
      const before = get();
      const [persistedLanguage, prompt] = await Promise.all([
        read(APP_LOCALE_STORAGE_KEY),
        read(LANGUAGE_PROMPT_STORAGE_KEY),
      ]);
      const hasCompletedLanguagePrompt = prompt === 'true' || get().hasCompletedLanguagePrompt;
      set({ hasCompletedLanguagePrompt });

      const wasChosenMeanwhile =
        get().languageRevision !== before.languageRevision || get().language !== before.language;
      if (!wasChosenMeanwhile) {
        await show(
          resolveAppLanguage({
            persistedLanguage,
            hasCompletedLanguagePrompt,
            deviceTags: getDeviceLanguageTags(),
          }),
        );
      }
      set({ hydrated: true });
    },

    async setLanguage(code, { persist = true, syncProfile = true } = {}) {
      const language = coerceAppLanguage(code);
      raiseRevision();
      await Promise.all([
        show(language),
        persist ? store(APP_LOCALE_STORAGE_KEY, language) : null,
        syncProfile ? writeToProfile(language) : null,
      ]);
    },

    async completeLanguagePrompt() {
      set({ hasCompletedLanguagePrompt: true });
      await store(LANGUAGE_PROMPT_STORAGE_KEY, 'true');
    },

    async applyLanguageFromProfile(code, { revisionAtFetchStart }) {
      if (unsyncedChoices > 0 || get().languageRevision !== revisionAtFetchStart) return;
      const language = coerceAppLanguage(code);
      await Promise.all([show(language), store(APP_LOCALE_STORAGE_KEY, language)]);
    },
  };
});
