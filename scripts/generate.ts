import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

import { renderDatabaseTypes } from '@dev/backend/databaseTypes';

import { renderBuiltRoutes } from './builtRoutes';
import { renderInlinePage } from './inlinePages';
import { MIGRATION_RECORD_FILE, renderMigrationRecord } from './migrationRecord';
import { TEXT_GENERATORS } from './translations/bundleIndex';
import { renderPushTexts } from './translations/pushTexts';

interface Generator {
  file: string;
  render: () => string | Promise<string>;
}

const GENERATORS: Generator[] = [
  ...TEXT_GENERATORS,
  { file: 'supabase/functions/send-pushes/texts.generated.ts', render: renderPushTexts },
  { file: 'src/domain/shell/builtRoutes.generated.ts', render: renderBuiltRoutes },
  { file: 'src/domain/map/page/cityPage.generated.ts', render: () => renderInlinePage('city') },
  { file: 'src/domain/globe/page/globePage.generated.ts', render: () => renderInlinePage('globe') },
  { file: 'src/domain/pulse/video/page/reelPage.generated.ts', render: () => renderInlinePage('reel') },
  { file: 'src/core/backend/database.generated.ts', render: renderDatabaseTypes },
  // Record a new migration only after it was applied above. A broken one can then still be corrected.
  { file: MIGRATION_RECORD_FILE, render: renderMigrationRecord },
];

async function generate(checkOnly: boolean) {
  for (const { file, render } of GENERATORS) {
    const content = await render();
    if (existsSync(file) && readFileSync(file, 'utf8') === content) continue;

    if (checkOnly) throw new Error(`${file} is out of date. Run "npm run generate".`);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, content);
  }
}

generate(process.argv.includes('--check')).catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
