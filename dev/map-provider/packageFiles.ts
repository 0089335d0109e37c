import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { PROJECT_ROOT } from '@dev/backend/projectPaths';

export function readPackageFile(path: string): Promise<string> {
  return readFile(join(PROJECT_ROOT, 'node_modules', path), 'utf8');
}
