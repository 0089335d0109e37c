import { readdirSync, readFileSync } from 'node:fs';

import { listPlaceholders, readTexts } from '../scripts/translations/localeFiles';
import { DEFAULT_APP_LANGUAGE, SUPPORTED_LANGUAGES } from './languages';

const english = readTexts(DEFAULT_APP_LANGUAGE);

describe.each(SUPPORTED_LANGUAGES.filter((language) => language !== DEFAULT_APP_LANGUAGE))(
  '%s',
  (language) => {
    const texts = readTexts(language);

    it('has the same keys as the English bundle', () => {
      expect([...english.keys()].filter((key) => !texts.has(key))).toEqual([]);
      expect([...texts.keys()].filter((key) => !english.has(key))).toEqual([]);
    });

    it('uses the same placeholders as the English bundle', () => {
      const differing = [...texts].filter(
        ([key, text]) => listPlaceholders(key, text) !== listPlaceholders(key, english.get(key) ?? text),
      );
      expect(differing).toEqual([]);
    });
  },
);

it('has a plural for every singular text', () => {
  const singulars = [...english.keys()].filter((key) => key.endsWith('_one'));
  expect(singulars.filter((key) => !english.has(key.replace(/_one$/, '_other')))).toEqual([]);
});

it('has a text for every notification that the database sends', () => {
  const folder = 'supabase/migrations';
  const sql = readdirSync(folder).map((file) => readFileSync(`${folder}/${file}`, 'utf8'));
  const kinds = [...sql.join('\n').matchAll(/private\.told\(\s*'(\w+)',/g)].map(([, kind]) => kind);
  const hasTitle = (kind?: string) =>
    ['', '_other'].some((ending) => english.has(`notices.${kind}.title${ending}`));
  expect(kinds).toContain('follow');
  expect(kinds.filter((kind) => !hasTitle(kind))).toEqual([]);

  // `private.told` names the text of a notification. The two other calls pass on metadata that already contains it.
  const calls = [...sql.join('\n').matchAll(/perform private\.notify_member\([^;]+/g)].map(String);
  expect(calls.filter((call) => !/private\.told\(|p_metadata \|\||v_late\.metadata/.test(call))).toEqual([]);
});

it('uses only one kind of apostrophe in French', () => {
  expect([...readTexts('fr')].filter(([, text]) => text.includes("'"))).toEqual([]);
});

it('uses no-break spaces in French, so that no line begins with a colon', () => {
  expect([...readTexts('fr')].filter(([, text]) => / [:;!?»%]|« /.test(text))).toEqual([]);
});
