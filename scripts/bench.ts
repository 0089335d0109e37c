import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';

// Each benchmark runs alone, in a process of its own. An argument picks those whose name holds it.
const [filter = ''] = process.argv.slice(2);

for (const file of readdirSync('bench').filter(
  (name) => name.endsWith('.bench.ts') && name.includes(filter),
)) {
  console.log(`\n▸ ${file}`);
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', `bench/${file}`], { stdio: 'inherit' });
  if (status !== 0) process.exitCode = 1;
}
