import { SUPPORTED_LANGUAGES } from '@i18n/languages';

import { readTexts } from './localeFiles';

/** Copies the texts for pushes into a server function's folder, because the function can't read files outside it. */
export function renderPushTexts(): string {
  const texts = SUPPORTED_LANGUAGES.map((language) => [
    language,
    Object.fromEntries(
      [...readTexts(language)].flatMap(([key, text]) => {
        const [, badgeId] = /^profile\.badgeCatalog\.([\w-]+)\.name$/.exec(key) ?? [];
        if (badgeId) return [[`badgeName.${badgeId}`, text]];
        return key.startsWith('notices.') ? [[key.slice('notices.'.length), text]] : [];
      }),
    ),
  ]);
  return [
    '// Written by "npm run generate" from the files in i18n/locales. Do not edit.',
    `export const PUSH_TEXTS: Record<string, Record<string, string>> = ${JSON.stringify(Object.fromEntries(texts), null, 2)};`,
    '',
  ].join('\n');
}
