import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';

const BENCHMARKS = [
  ...readdirSync('bench')
    .filter((file) => file.endsWith('.bench.ts'))
    .map((file) => ({
      name: file,
      args: ['--import', 'tsx', '--import', './scripts/withoutNodeNotice.mjs', `bench/${file}`],
    })),
  ...readdirSync('bench/browser')
    .filter((file) => file.endsWith('.measure.ts'))
    .map((file) => ({
      name: `browser/${file}`,
      args: ['node_modules/@playwright/test/cli.js', 'test', '--config', 'bench/browser', file],
    })),
];

// Each benchmark runs alone in its own process. With an argument, only benchmarks whose name contains it are run.
const [filter = ''] = process.argv.slice(2);

for (const { name, args } of BENCHMARKS.filter((benchmark) => benchmark.name.includes(filter))) {
  console.log(`\n▸ ${name}`);
  if (spawnSync(process.execPath, args, { stdio: 'inherit' }).status !== 0) process.exitCode = 1;
}
