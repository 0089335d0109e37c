import { useSyncExternalStore } from 'react';

import { getCurrentLanguage, i18n, translatorFor } from './i18n';
import type { AppLanguage } from './languages';
import type { Translate } from './translationKey';

interface AppTranslation {
  /** The same function until the language changes, so it can be a dependency of a memo. */
  t: Translate;
  language: AppLanguage;
  i18n: typeof i18n;
}

function describeCurrentLanguage(): AppTranslation {
  const language = getCurrentLanguage();
  return { t: translatorFor(language), language, i18n };
}

let current = describeCurrentLanguage();
const listeners = new Set<() => void>();

i18n.on('languageChanged', () => {
  current = describeCurrentLanguage();
  for (const listener of listeners) listener();
});

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const getSnapshot = () => current;

export function useAppTranslation(): AppTranslation {
  return useSyncExternalStore(subscribe, getSnapshot);
}
