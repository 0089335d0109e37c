import { listPlaceholders, readTexts } from '../scripts/translations/localeFiles';
import { DEFAULT_APP_LANGUAGE, SUPPORTED_LANGUAGES } from './languages';

const english = readTexts(DEFAULT_APP_LANGUAGE);

describe.each(SUPPORTED_LANGUAGES.filter((language) => language !== DEFAULT_APP_LANGUAGE))(
  '%s',
  (language) => {
    const texts = readTexts(language);

    it('has the keys of the English bundle and no others', () => {
      expect([...english.keys()].filter((key) => !texts.has(key))).toEqual([]);
      expect([...texts.keys()].filter((key) => !english.has(key))).toEqual([]);
    });

    it('uses the same placeholders', () => {
      const differing = [...texts].filter(
        ([key, text]) => listPlaceholders(key, text) !== listPlaceholders(key, english.get(key) ?? text),
      );
      expect(differing).toEqual([]);
    });
  },
);

it('gives every singular text a plural', () => {
  const singulars = [...english.keys()].filter((key) => key.endsWith('_one'));
  expect(singulars.filter((key) => !english.has(key.replace(/_one$/, '_other')))).toEqual([]);
});
