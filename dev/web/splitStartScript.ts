import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const START_SCRIPT_TAG = /<script src="([^"]*\/entry-\w+)\.js" defer><\/script>/;
/** In Metro's output, each module's definition starts on a new line. */
const BEFORE_MODULE = /\n(?=__d\(function)/;
const PIECE_LENGTH = 750_000;

function cutBetweenModules(script: string): string[] {
  const pieces: string[] = [];
  let piece = '';
  for (const definition of script.split(BEFORE_MODULE)) {
    if (piece.length >= PIECE_LENGTH) {
      pieces.push(piece);
      piece = '';
    }
    piece += `${definition}\n`;
  }
  return [...pieces, piece];
}

/**
 * Splits the start-up script into several files. A browser parses each file on one thread, so several files are parsed
 * faster. They still run in order.
 */
export function splitStartScript(exportDir: string) {
  const pageFile = join(exportDir, 'index.html');
  const page = readFileSync(pageFile, 'utf8');
  const [tag, path] = START_SCRIPT_TAG.exec(page) ?? [];
  if (!tag || !path) throw new Error(`${pageFile} loads no start-up script.`);

  const scriptFile = join(exportDir, `${path}.js`);
  const pieces = cutBetweenModules(readFileSync(scriptFile, 'utf8'));
  // Browsers cache these files forever, so a changed file needs a new name. The hash in `path` is that of the whole
  // script, and stays the same if only the cuts move. So the name also contains the length of the piece.
  const tags = pieces.map((piece, index) => {
    const src = `${path}-${index}-${piece.length}.js`;
    writeFileSync(join(exportDir, src), piece);
    return `<script src="${src}" defer></script>`;
  });
  writeFileSync(pageFile, page.replace(tag, tags.join('')));
  rmSync(scriptFile);
}
