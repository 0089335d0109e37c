import { execFile } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';

import { DENO_ENV, DENO_PROGRAM, denoArgs } from '@dev/backend/functions/denoRuntime';
import { FUNCTIONS_DIR } from '@dev/backend/projectPaths';

/**
 * Groups functions with the same packages, because checking a whole group takes no longer than checking one function.
 */
function groupFunctions(): string[][] {
  const groups = new Map<string, string[]>();
  for (const name of fs.readdirSync(FUNCTIONS_DIR)) {
    const folder = path.join(FUNCTIONS_DIR, name);
    if (!fs.existsSync(path.join(folder, 'index.ts'))) continue;
    const config = fs.readFileSync(path.join(folder, 'deno.json'), 'utf8');
    groups.set(config, [...(groups.get(config) ?? []), folder]);
  }
  return [...groups.values()];
}

test('every server function has the types that Deno expects', async () => {
  const checks = groupFunctions().map(([first = '', ...others]) => {
    const files = [first, ...others].map((folder) => path.join(folder, 'index.ts'));
    return promisify(execFile)(DENO_PROGRAM, [...denoArgs('check', first), ...files], { env: DENO_ENV });
  });
  await Promise.all(checks);
});
