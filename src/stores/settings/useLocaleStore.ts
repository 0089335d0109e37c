import { create } from 'zustand';

import { getCurrentLanguage, initI18n } from '@i18n/i18n';
import { type AppLanguage, DEFAULT_APP_LANGUAGE, isSupportedLanguage } from '@i18n/languages';
import { coerceAppLanguage, resolveAppLanguage } from '@i18n/languageTags';

import { createQueue } from '@/core/async/queue';
import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import { currentSessionOwnerId } from '@/core/session/account';
import { clearOwnedAsyncJson, readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { restartIfReplaced } from '@/platform/app/appUpdates';
import { getDeviceLanguageTags } from '@/platform/appearance/deviceLocales';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';
import { syncPreferredLanguageToProfile } from '@/services/settings/preferredLanguage';

export const APP_LOCALE_STORAGE_KEY = 'oravine.app_locale_v1';
const LANGUAGE_PROMPT_STORAGE_KEY = 'oravine.language_prompt_v1';
const UNSYNCED_LANGUAGE_STORAGE_KEY = 'oravine.unsynced_language_v1';

interface LocaleState {
  language: AppLanguage;
  hydrated: boolean;
  hasCompletedLanguagePrompt: boolean;
  /**
   * Increases when the device's choice changes, and again when the attempt to write it to the profile has ended. A
   * profile read that began before the latest increase may have the old language.
   */
  languageRevision: number;
  hydrate: () => Promise<void>;
  /** Both options are true by default. If both are false, the language is only previewed. */
  setLanguage: (code: string, options?: { persist?: boolean; syncProfile?: boolean }) => Promise<void>;
  completeLanguagePrompt: () => Promise<void>;
  applyLanguageFromProfile: (code: string | null, read: { revisionAtFetchStart: number }) => Promise<void>;
}

// Errors of the device's storage are ignored. A choice that can't be stored still applies until the app closes.
const read = (key: string) => keyValueStorage.getItem(key).catch(() => null);
const store = (key: string, value: string) => keyValueStorage.setItem(key, value).catch(() => {});

const readUnsyncedChoice = () =>
  readOwnedAsyncJson({
    key: UNSYNCED_LANGUAGE_STORAGE_KEY,
    fallback: null,
    isData: isSupportedLanguage,
    feature: 'settings',
    source: 'unsyncedLanguage',
  });

export const useLocaleStore = create<LocaleState>((set, get) => {
  const enqueueProfileWrite = createQueue();
  let unsyncedChoices = 0;

  const raiseRevision = () => set(({ languageRevision }) => ({ languageRevision: languageRevision + 1 }));

  let stopRetrying = () => {};

  /** Shows English while the texts of the language can't be fetched. */
  async function show(language: AppLanguage): Promise<void> {
    set({ language });
    await initI18n(language);
    stopRetrying();
    if (get().language !== language || getCurrentLanguage() === language) return;
    stopRetrying = subscribeToRetryTimes(() => void show(language));
    void restartIfReplaced();
  }

  /** Until this finishes, reading the profile may return the old language. */
  async function writeToProfile(language: AppLanguage) {
    const ownerId = currentSessionOwnerId();
    unsyncedChoices += 1;
    await writeOwnedAsyncJson(UNSYNCED_LANGUAGE_STORAGE_KEY, language).catch(() => {});
    const isWritten = await enqueueProfileWrite(() => syncPreferredLanguageToProfile(language)).catch(
      () => false,
    );
    if (isWritten && unsyncedChoices === 1)
      await clearOwnedAsyncJson(UNSYNCED_LANGUAGE_STORAGE_KEY, { ownerId }).catch(() => {});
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
      const isOutdated = () => unsyncedChoices > 0 || get().languageRevision !== revisionAtFetchStart;
      if (isOutdated()) return;
      const unsyncedChoice = await readUnsyncedChoice();
      if (isOutdated()) return;
      if (unsyncedChoice) return void writeToProfile(unsyncedChoice);
      // A member who came through a link was never asked for a language. Save the language on screen, so that they get
      // messages in it.
      if (!code) return void writeToProfile(get().language);

      const language = coerceAppLanguage(code);
      await Promise.all([show(language), store(APP_LOCALE_STORAGE_KEY, language)]);
    },
  };
});
