import { existsSync, readdirSync, readFileSync } from 'node:fs';

import type { AppLanguage } from '@i18n/languages';

export interface TextTree {
  [name: string]: string | TextTree;
}

export function localeFile(language: AppLanguage, area: string): string {
  return `i18n/locales/${language}/${area}.json`;
}

/** The first parts of the keys. A language has one file for each. */
export function listAreas(language: AppLanguage): string[] {
  return readdirSync(`i18n/locales/${language}`)
    .filter((file) => file.endsWith('.json'))
    .map((file) => file.slice(0, -'.json'.length))
    .sort();
}

export function readArea(language: AppLanguage, area: string): TextTree {
  const file = localeFile(language, area);
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
}

function flatten(prefix: string, tree: TextTree): [key: string, text: string][] {
  return Object.entries(tree).flatMap(([name, node]): [string, string][] =>
    typeof node === 'string' ? [[`${prefix}.${name}`, node]] : flatten(`${prefix}.${name}`, node),
  );
}

export function readTexts(language: AppLanguage): Map<string, string> {
  return new Map(listAreas(language).flatMap((area) => flatten(area, readArea(language, area))));
}

/** A singular text may leave out its count. */
export function listPlaceholders(key: string, text: string): string {
  const names = new Set(text.match(/\{\{.*?\}\}/g));
  if (key.endsWith('_one')) names.delete('{{count}}');
  return [...names].sort().join(' ');
}
