import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { compilerOptions } from '../../tsconfig.json';
import { listAreas, readArea } from './localeFiles';

/** The file that imports the groups of screens lazily. The first group that is loaded also loads all texts. */
const GROUPS_FILE = 'src/components/shell/lazyScreen.tsx';
const IMPORTS = /^(?:import|export) (?!type )(?:[^;]*? from )?'([^']+)'|\bimport\('([^']+)'\)/gm;
const MODULE_FILE = /^(\.(web|native|ios|android))?\.tsx?$/;
const ENGLISH_AREA = /locales\/en\/(\w+)\.json$/;
const KEY = /['"`](\w+)\.(\w*)/g;
const PLURAL = /_(one|other)$/;

const ALIASES = Object.entries(compilerOptions.paths).map(([alias, [target = '']]) => ({
  prefix: alias.replace('*', ''),
  folder: target.replace('*', ''),
}));

function resolveImport(importer: string, name: string): string[] {
  const alias = ALIASES.find(({ prefix }) => name.startsWith(prefix));
  if (!alias && !name.startsWith('.')) return [];
  const path = alias ? join(alias.folder, name.slice(alias.prefix.length)) : join(dirname(importer), name);
  const folder = dirname(path);
  if (!existsSync(folder)) return [];
  return readdirSync(folder)
    .map((file) => join(folder, file))
    .filter((file) => file.startsWith(path) && MODULE_FILE.test(file.slice(path.length)));
}

/** Finds the groups of texts that the code may need before any group of screens is loaded. "" means a whole area. */
function findNamedGroups(): Map<string, Set<string>> {
  const groups = new Map<string, Set<string>>();
  const name = (area = '', group = '') => groups.set(area, (groups.get(area) ?? new Set()).add(group));
  const files = new Set(
    readdirSync('routes', { recursive: true, encoding: 'utf8' })
      .filter((file) => file.endsWith('.tsx'))
      .map((file) => join('routes', file)),
  );

  // The loop also visits the files that are added to the set in the meantime.
  for (const file of files) {
    const source = readFileSync(file, 'utf8');
    for (const [, area, group] of source.matchAll(KEY)) name(area, group);
    for (const [, early, lazy = ''] of source.matchAll(IMPORTS)) {
      const path = early ?? lazy;
      if (lazy && file === GROUPS_FILE) continue;
      const [, area] = ENGLISH_AREA.exec(path) ?? [];
      if (area) name(area);
      for (const found of resolveImport(file, path)) files.add(found);
    }
  }
  return groups;
}

/**
 * The English texts in the start-up script. An area that is needed as a whole is imported and not copied, so that the
 * other scripts can share it.
 */
export function renderStartTexts(): string {
  const named = findNamedGroups();
  const areas = listAreas('en').flatMap((area) => {
    const groups = named.get(area);
    if (!groups) return [];
    if (groups.has('')) return [{ area, isWhole: true, texts: {} }];
    const texts = Object.entries(readArea('en', area)).filter(([key]) => groups.has(key.replace(PLURAL, '')));
    return texts.length > 0 ? [{ area, isWhole: false, texts: Object.fromEntries(texts) }] : [];
  });
  return [
    '// Written by "npm run generate": the English texts that the app needs at its start. Do not edit.',
    ...areas
      .filter(({ isWhole }) => isWhole)
      .map(({ area }) => `import ${area}Texts from './locales/en/${area}.json';`),
    '',
    'export const bundle = {',
    ...areas.map(
      ({ area, isWhole, texts }) =>
        `  ${area}: ${isWhole ? `${area}Texts` : JSON.stringify(texts, null, 2)},`,
    ),
    '};',
    '',
  ].join('\n');
}
