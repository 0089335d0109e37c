import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

import { DatabaseError } from 'pg';

import { PROJECT_ROOT } from '../projectPaths';
import { withConnection } from './connections';

export type SqlScript = { file: string; text: string };

export function readSqlScripts(directory: string): SqlScript[] {
  return fs
    .readdirSync(directory)
    .filter((name) => name.endsWith('.sql'))
    .sort()
    .map((name) => path.join(directory, name))
    .map((file) => ({
      file: path.relative(PROJECT_ROOT, file),
      text: fs.readFileSync(file, 'utf8'),
    }));
}

export function fingerprint(value: unknown): string {
  return createHash('sha256').update(JSON.stringify(value)).digest('hex').slice(0, 20);
}

/** Matches a semicolon, or a comment, quoted text or dollar-quoted body, whose semicolons don't end a statement. */
const SQL_TOKEN = /--.*|\/\*[^]*?\*\/|\b[eE]'(?:\\.|[^'\\])*'|'[^']*'|"[^"]*"|(\$\w*\$)[^]*?\1|;/g;
const COMMENTS = /(?:\s|--.*|\/\*[^]*?\*\/)+/;
const LEADING_COMMENTS = new RegExp(`^${COMMENTS.source}`);
const COMMENTS_OR_TOKEN = new RegExp(`${COMMENTS.source}|${SQL_TOKEN.source}`, 'g');

/** Replaces each comment, also in the bodies of functions, and each gap between words with one space. */
function removeComments(text: string): string {
  return text.replace(COMMENTS_OR_TOKEN, (token: string, dollarQuote?: string) => {
    if (dollarQuote) {
      const body = token.slice(dollarQuote.length, -dollarQuote.length);
      return dollarQuote + removeComments(body) + dollarQuote;
    }
    return /^(?:\s|--|\/\*)/.test(token) ? ' ' : token;
  });
}

/** Stays the same if only comments are edited, because they don't change the database. */
export function fingerprintScript({ file, text }: SqlScript): string {
  return fingerprint({ file, text: removeComments(text).trim() });
}

/** The position of the first statement that wasn't completed. */
function statementOffset(text: string, completed: number): number {
  const ends = [...text.matchAll(SQL_TOKEN)].filter(([token]) => token === ';');
  const start = (ends[completed - 1]?.index ?? -1) + 1;
  return start + (LEADING_COMMENTS.exec(text.slice(start))?.[0].length ?? 0);
}

function describeFailure({ file, text }: SqlScript, error: DatabaseError, completed: number) {
  const before = error.position
    ? Array.from(text).slice(0, Number(error.position)).join('')
    : text.slice(0, statementOffset(text, completed));
  const line = before.split('\n').length;
  const source = text.split('\n')[line - 1]?.trim();
  return [`${file}:${line}: ${error.message}`, source, error.detail, error.hint, error.where]
    .filter(Boolean)
    .join('\n  ');
}

/** Runs each script in its own transaction. The error message of a failure includes the file and line. */
export async function runSqlScripts(url: string, scripts: SqlScript[]): Promise<void> {
  await withConnection(url, async (client) => {
    let completed = 0;
    client.connection.on('commandComplete', () => {
      completed += 1;
    });
    for (const script of scripts) {
      completed = 0;
      try {
        await client.query(script.text);
      } catch (error) {
        if (!(error instanceof DatabaseError)) throw error;
        throw new Error(describeFailure(script, error, completed), { cause: error });
      }
    }
  });
}
