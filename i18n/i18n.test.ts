import { runInNewContext } from 'node:vm';

import { getCurrentLanguage, initI18n, t } from './i18n';
import { translateKnownCopy } from './knownCopy';
import { listAppLanguageOptions } from './languageOptions';
import { resolveAppLanguage, resolveLanguageFromDeviceTags } from './languageTags';
import { localizedCopy } from './localizedCopy';
import { PluralRules } from './pluralRules';

afterEach(() => initI18n('en'));

it("shows each language's name in that language, even before its texts are loaded", () => {
  expect(listAppLanguageOptions().map(({ label, nativeLabel }) => `${label}/${nativeLabel}`)).toEqual([
    'English/English',
    'Spanish/Español',
    'French/Français',
    'Portuguese/Português',
  ]);
});

it('uses the last of two simultaneous language changes', async () => {
  await Promise.all([initI18n('fr'), initI18n('en')]);
  expect(getCurrentLanguage()).toBe('en');

  await Promise.all([initI18n('fr'), initI18n('pt_BR')]);
  expect(t('common.back')).toBe('Voltar');
});

it('inserts values without interpreting them', () => {
  expect(t('a11y.openNamed', { name: 'R&B <live> $t(common.back)' })).toBe('Open R&B <live> $t(common.back)');
});

it.each([
  ['שרה', '\u200Eשרה started following you'],
  ['🌙 عمر', '\u200E🌙 عمر started following you'],
  ['Zoë', 'Zoë started following you'],
])('keeps the order of a sentence that starts with %s', (name, sentence) => {
  expect(t('notices.follow.title', { actor: name, count: 1 })).toBe(sentence);
});

it.each(['en', 'es', 'fr', 'pt'])('chooses plural forms in %s like a browser', (language) => {
  const select = (rules: Pick<Intl.PluralRules, 'select'>) =>
    [0, 0.5, 1, 1.5, 2, 21, -1].map((count) => rules.select(count));
  const { PluralRules: BrowserRules }: typeof Intl = runInNewContext('Intl');
  expect(select(new PluralRules(language))).toEqual(select(new BrowserRules(language)));
});

it.each([
  ['es', 'A 1000000 personas les gusta tu publicación'],
  ['fr', '1000000 personnes aiment votre publication'],
  ['pt', '1000000 pessoas curtiram sua publicação'],
])('counts a million in %s', async (language, text) => {
  await initI18n(language);
  expect(t('notices.likePost.title', { count: 1_000_000 })).toBe(text);
});

it('reads a copy group in the current language', async () => {
  const group = localizedCopy('common', {
    back: 'Back',
    nested: { lines: ['Untranslated'] },
    shout: () => 'hey',
  });
  await initI18n('es');

  expect({ ...group }).toMatchObject({ back: 'Atrás', nested: { lines: ['Untranslated'] } });
  expect(group.shout()).toBe('hey');
});

it('translates known English texts and keeps others', async () => {
  await initI18n('fr');
  expect(['Cancel', 'Rooftop party', undefined].map((text) => translateKnownCopy(text, t))).toEqual([
    'Annuler',
    'Rooftop party',
    undefined,
  ]);
});

it.each([
  [[], 'en'],
  ['es', 'en'],
  [['', ' ', 'es_MX'], 'es'],
  [['zh-Hans-CN', 'pt-PT'], 'pt'],
  [['EN-us', 'fr'], 'en'],
])('reads the device tags %j as %s', (tags, language) => {
  expect(resolveLanguageFromDeviceTags(tags)).toBe(language);
});

it.each([
  [{ profilePreferredLanguage: 'de', persistedLanguage: 'fr' }, 'en'],
  [{ profilePreferredLanguage: ' ', persistedLanguage: 'fr' }, 'fr'],
  [{ hasCompletedLanguagePrompt: true, deviceTags: ['es-MX'] }, 'en'],
  [{ hasCompletedLanguagePrompt: false, deviceTags: ['es-MX'] }, 'es'],
])('chooses the app language from %j', (sources, language) => {
  expect(resolveAppLanguage(sources)).toBe(language);
});
