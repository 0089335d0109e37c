import { build } from 'esbuild';

export async function renderInlinePage(name: string): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [`inline-pages/${name}/main.ts`],
    outdir: 'unwritten',
    write: false,
    bundle: true,
    minify: true,
    format: 'iife',
    target: ['safari15', 'chrome90'],
  });
  const textOf = (extension: string) => outputFiles.find(({ path }) => path.endsWith(extension))?.text ?? '';

  return [
    `// Written by "npm run generate" from inline-pages/${name}. Do not edit.`,
    `export const ${name.toUpperCase()}_PAGE_SOURCE = {`,
    `  script: ${JSON.stringify(textOf('.js'))},`,
    `  css: ${JSON.stringify(textOf('.css'))},`,
    '};',
    '',
  ].join('\n');
}
