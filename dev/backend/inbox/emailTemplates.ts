import fs from 'node:fs';
import path from 'node:path';

import { readRecord } from '@/core/values/read';

import { PROJECT_ROOT } from '../projectPaths';

type Values = Record<string, unknown>;

const FUNCTIONS: Record<string, (...values: unknown[]) => unknown> = {
  eq: (value, ...others) => others.includes(value),
  not: (value) => !value,
  or: (...values) => values.some(Boolean),
  printf: (_format, value) => String(value),
};

/** Evaluates up to the closing bracket of an expression, such as `or $all (eq .Data.language "en")`. */
function evaluate(words: string[], values: Values): unknown {
  const parts: unknown[] = [];
  for (let word = words.shift(); word && word !== ')'; word = words.shift()) {
    if (word === '(') parts.push(evaluate(words, values));
    else if (word.startsWith('"')) parts.push(word.slice(1, -1));
    else if (word.startsWith('$')) parts.push(values[word]);
    else if (word.startsWith('.'))
      parts.push(
        word
          .slice(1)
          .split('.')
          .reduce<unknown>((value, name) => readRecord(value)[name], values),
      );
    else if (FUNCTIONS[word]) parts.push(FUNCTIONS[word]);
    else throw new Error(`The local backend doesn't know "${word}", which an email template uses.`);
  }
  const [first, ...others] = parts;
  return typeof first === 'function' ? first(...others) : first;
}

/** Supports only what the templates use of Go's template language. */
function renderTemplate(template: string, data: Values): string {
  const values = { ...data };
  const blocks: { isShown: boolean; hadBranch: boolean }[] = [];
  const isShown = () => blocks.every((block) => block.isShown);

  return template
    .split(/\{\{\s*(.*?)\s*\}\}/s)
    .map((part, index) => {
      const isText = index % 2 === 0;
      if (isText) return isShown() ? part : '';

      const words = part.match(/"[^"]*"|[()]|[^\s()]+/g) ?? [];
      const block = blocks.at(-1);
      if (words[0] === 'end') {
        blocks.pop();
      } else if (words[0] === 'if') {
        const isTrue = Boolean(evaluate(words.slice(1), values));
        blocks.push({ isShown: isTrue, hadBranch: isTrue });
      } else if (words[0] === 'else' && block) {
        block.isShown = !block.hadBranch && (words[1] !== 'if' || Boolean(evaluate(words.slice(2), values)));
        block.hadBranch ||= block.isShown;
      } else if (words[1] === ':=') {
        values[words[0] ?? ''] = evaluate(words.slice(2), values);
      } else if (isShown()) {
        return String(evaluate(words, values)).replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
      }
      return '';
    })
    .join('');
}

/** Renders an email as a hosted project does, from the template that `supabase/config.toml` gives for it. */
export function renderEmail(name: 'magic_link' | 'recovery' | 'email_change', data: Values) {
  const config = fs.readFileSync(path.join(PROJECT_ROOT, 'supabase/config.toml'), 'utf8');
  const [, settings = ''] = config.split(`[auth.email.template.${name}]`);
  const read = (key: string) => new RegExp(`^${key} = (['"])(.*)\\1$`, 'm').exec(settings)?.[2] ?? '';
  return {
    subject: renderTemplate(read('subject'), data),
    body: renderTemplate(fs.readFileSync(path.join(PROJECT_ROOT, read('content_path')), 'utf8'), data),
  };
}
