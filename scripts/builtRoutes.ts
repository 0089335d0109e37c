import { readdirSync } from 'node:fs';

const SCREEN_FILE = /^(?!.*(?:^|\/)[_+])(.*)\.tsx$/;

/** "event/[id]/index.tsx" holds the screen of "/event/[id]". Layouts and the not-found screen are no link's target. */
function listBuiltRoutes(): string[] {
  const files = readdirSync('routes', { recursive: true, encoding: 'utf8' });
  return files
    .flatMap((file) => SCREEN_FILE.exec(file.replaceAll('\\', '/'))?.[1] ?? [])
    .map((path) => `/${path}`.replace(/\/index$/, ''))
    .sort();
}

/** The paths that a link may name, as a type, which costs the app nothing. */
export function renderBuiltRoutes(): string {
  const routes = listBuiltRoutes();
  return [
    '// Written by "npm run generate" from the files in routes. Do not edit.',
    'export type BuiltRoute =',
    `${routes.map((route) => `  | '${route}'`).join('\n')};`,
    '',
  ].join('\n');
}
