// Adds or replaces texts in all four languages. Standard input has lines of `key | en | es | fr | pt`. A line
// `[some.prefix]` adds that prefix to the keys below it, and `\n` in a text is a line break.
import { readFileSync, writeFileSync } from 'node:fs';

import { SUPPORTED_LANGUAGES } from '@i18n/languages';

import { TEXT_GENERATORS } from './bundleIndex';
import { listPlaceholders, localeFile, readArea, readTexts, type TextTree } from './localeFiles';

const editedFiles = new Map<string, TextTree>();

function setText(tree: TextTree, [name = '', ...rest]: string[], text: string) {
  const node = tree[name] ?? (rest.length > 0 ? {} : text);
  if (typeof node === 'string' && rest.length === 0) {
    tree[name] = text;
  } else if (typeof node === 'object' && rest.length > 0) {
    tree[name] = node;
    setText(node, rest, text);
  } else {
    throw new Error(`"${name}" cannot be both a text and a group of texts`);
  }
}

function addEntry(key: string, texts: string[]) {
  if (!/^[a-z]\w*(\.[\w-]+)+$/i.test(key))
    throw new Error('a key is an area and at least one more dotted name');
  if (texts.length !== SUPPORTED_LANGUAGES.length || texts.includes(''))
    throw new Error('expected en | es | fr | pt');
  if (new Set(texts.map((text) => listPlaceholders(key, text))).size > 1)
    throw new Error('the placeholders differ');

  const [area = '', ...path] = key.split('.');
  for (const [index, language] of SUPPORTED_LANGUAGES.entries()) {
    const file = localeFile(language, area);
    const tree = editedFiles.get(file) ?? readArea(language, area);
    const text = texts[index] ?? '';
    setText(tree, path, language === 'fr' ? text.replaceAll("'", '’') : text);
    editedFiles.set(file, tree);
  }
}

const englishBefore = readTexts('en');
let prefix = '';

for (const line of readFileSync(0, 'utf8').split('\n')) {
  const [name, ...texts] = line.split('|').map((cell) => cell.trim().replaceAll('\\n', '\n'));
  if (!name) continue;
  if (name.startsWith('[')) {
    prefix = name.slice(1, -1);
    continue;
  }

  const key = prefix ? `${prefix}.${name}` : name;
  try {
    addEntry(key, texts);
    const before = englishBefore.get(key);
    if (before !== undefined && before !== texts[0]) console.log(`Replaced ${key}, which read "${before}".`);
  } catch (error) {
    console.error(`Skipped ${key}: ${error instanceof Error ? error.message : String(error)}.`);
    process.exitCode = 1;
  }
}

for (const [file, tree] of editedFiles) writeFileSync(file, `${JSON.stringify(tree, null, 2)}\n`);
for (const { file, render } of TEXT_GENERATORS) writeFileSync(file, render());
