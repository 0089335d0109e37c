import { device } from '@dev/testing/device';

async function launch() {
  device.restartApp();
  const { useLocaleStore } = await import('./useLocaleStore');
  const { t } = await import('@i18n/i18n');
  await useLocaleStore.getState().hydrate();
  return { locale: useLocaleStore.getState, backLabel: () => t('common.back') };
}

beforeEach(() => {
  device.storage.clear();
  device.languageTags = ['de-DE', 'fr-CA'];
});

it('starts in the device’s language, and after a restart keeps a chosen language but not a previewed one', async () => {
  let app = await launch();
  await app.locale().setLanguage('es', { persist: false, syncProfile: false });
  expect(app.backLabel()).toBe('Atrás');

  app = await launch();
  expect(app.backLabel()).toBe('Retour');
  await app.locale().setLanguage('pt');
  await app.locale().completeLanguagePrompt();

  app = await launch();
  expect(app.backLabel()).toBe('Voltar');
  expect(app.locale().hasCompletedLanguagePrompt).toBe(true);
});

it('uses the profile’s language only if the profile was read after the device’s latest choice', async () => {
  const { locale, backLabel } = await launch();
  const startRead = () => ({ revisionAtFetchStart: locale().languageRevision });

  const beforeChoice = startRead();
  const choice = locale().setLanguage('es');
  const duringWrite = startRead();
  await locale().applyLanguageFromProfile('en', duringWrite);
  await choice;
  await locale().applyLanguageFromProfile('en', beforeChoice);
  await locale().applyLanguageFromProfile('en', duringWrite);
  expect(backLabel()).toBe('Atrás');

  await locale().applyLanguageFromProfile('pt-BR', startRead());
  expect(backLabel()).toBe('Voltar');
});

it('loads the texts of a language that was chosen offline as soon as the connection is back', async () => {
  const { locale, backLabel } = await launch();
  jest.doMock('@i18n/es.generated', () => {
    throw new Error('Failed to fetch');
  });
  device.setOnline(false);
  await locale().setLanguage('es');
  expect(backLabel()).toBe('Back');

  jest.dontMock('@i18n/es.generated');
  device.setOnline(true);
  await new Promise(setImmediate);
  expect(backLabel()).toBe('Atrás');
});
