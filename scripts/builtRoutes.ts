import { readdirSync } from 'node:fs';

const SCREEN_FILE = /^(?!.*(?:^|\/)[_+])(.*)\.tsx$/;

/**
 * "event/[id]/index.tsx" is the screen of "/event/[id]". Layouts and the not-found screen are left out, because no link
 * leads to them.
 */
function listBuiltRoutes(): string[] {
  const files = readdirSync('routes', { recursive: true, encoding: 'utf8' });
  return files
    .flatMap((file) => SCREEN_FILE.exec(file.replaceAll('\\', '/'))?.[1] ?? [])
    .map((path) => `/${path}`.replace(/\/index$/, ''))
    .sort();
}

/** Lists the routes in a type and not in an array, because a type adds nothing to the size of the app. */
export function renderBuiltRoutes(): string {
  const routes = listBuiltRoutes();
  return [
    '// Written by "npm run generate" from the files in routes. Do not edit.',
    'export type BuiltRoute =',
    `${routes.map((route) => `  | '${route}'`).join('\n')};`,
    '',
  ].join('\n');
}
