import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const START_SCRIPT_TAG = /<script src="([^"]*\/entry-\w+)\.js" defer><\/script>/;
/** Metro begins a line with each module's definition, and with each of the calls that start the app. */
const BEFORE_MODULE = /\n(?=__d\(function)/;
const BEFORE_START = /\n(?=__r\(\d+\);\n)/;
/** A definition ends with the module's id and its dependencies. */
const MODULE_ID = /\},(\d+),(?:\[[\d,nul]*\]|\{"[^\n]*\})\);$/;

/** As metro.config.js numbers them. */
const FIRST_OWN_MODULE_ID = 10_000;

const LIBRARY_PIECE = { header: '', length: 750_000 };
/**
 * Chromium compiles a piece with this header ahead, on another thread, in place of each function at its first call.
 * That takes three times as long as parsing, and does not pay for libraries, most of which never runs.
 */
const OWN_PIECE = { header: '//# allFunctionsCalledOnLoad\n', length: 300_000 };

const isOwnModule = (definition: string) => Number(MODULE_ID.exec(definition)?.[1]) >= FIRST_OWN_MODULE_ID;

function pack(definitions: string[], { header, length }: typeof OWN_PIECE): string[] {
  const pieces: string[] = [];
  let piece = '';
  for (const definition of definitions) {
    if (piece.length >= length) {
      pieces.push(piece);
      piece = '';
    }
    piece += `${definition}\n`;
  }
  return [...pieces, piece].map((code) => header + code);
}

/** The libraries come first, and set themselves up while our own modules are still being compiled. */
function cutBetweenModules(script: string): string[] {
  const [modules = '', ...calls] = script.split(BEFORE_START);
  const definitions = modules.split(BEFORE_MODULE);
  const libraries = definitions.filter((definition) => !isOwnModule(definition));
  const own = definitions.filter(isOwnModule);
  return [
    ...pack([...libraries, ...calls.slice(0, -1)], LIBRARY_PIECE),
    ...pack([...own, ...calls.slice(-1)], OWN_PIECE),
  ];
}

/** A browser parses each script on one thread, so it gets through several sooner. They still run in order. */
export function splitStartScript(exportDir: string) {
  const pageFile = join(exportDir, 'index.html');
  const page = readFileSync(pageFile, 'utf8');
  const [tag, path] = START_SCRIPT_TAG.exec(page) ?? [];
  if (!tag || !path) throw new Error(`${pageFile} loads no start-up script.`);

  const scriptFile = join(exportDir, `${path}.js`);
  const pieces = cutBetweenModules(readFileSync(scriptFile, 'utf8'));
  // These files are cached for good, so a name has to change with the cut as well as with the content.
  const tags = pieces.map((piece, index) => {
    const src = `${path}-${index}-${piece.length}.js`;
    writeFileSync(join(exportDir, src), piece);
    return `<script src="${src}" defer></script>`;
  });
  writeFileSync(pageFile, page.replace(tag, tags.join('')));
  rmSync(scriptFile);
}
