import { type AppLanguage, SUPPORTED_LANGUAGES } from '@i18n/languages';

import { listAreas } from './localeFiles';

function renderBundleIndex(language: AppLanguage): string {
  const areas = listAreas(language);
  return [
    '// Written by "npm run generate" from the files in i18n/locales. Do not edit.',
    ...areas.map((area) => `import ${area}Texts from './locales/${language}/${area}.json';`),
    '',
    'export const bundle = {',
    ...areas.map((area) => `  ${area}: ${area}Texts,`),
    '};',
    '',
  ].join('\n');
}

/** One module for each language, so that a language is loaded only by those who read it. */
export const BUNDLE_INDEX_GENERATORS = SUPPORTED_LANGUAGES.map((language) => ({
  file: `i18n/${language}.generated.ts`,
  render: () => renderBundleIndex(language),
}));
