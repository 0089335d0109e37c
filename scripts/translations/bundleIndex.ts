import { type AppLanguage, SUPPORTED_LANGUAGES } from '@i18n/languages';

import { listAreas } from './localeFiles';
import { renderStartTexts } from './startTexts';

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

export const TEXT_GENERATORS = [
  // One module for each language, so that members load only their own language.
  ...SUPPORTED_LANGUAGES.map((language) => ({
    file: `i18n/${language}.generated.ts`,
    render: () => renderBundleIndex(language),
  })),
  { file: 'i18n/start.generated.ts', render: renderStartTexts },
];
