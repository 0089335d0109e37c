import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';

import { z } from 'zod';

import { findChromium } from '@dev/web/findChromium';

import { runScript } from './lib/runScript';

const REPORT_FILE = '.local/test-report.json';

interface Tally {
  passed: number;
  failed: number;
}

interface Stage {
  script: string;
  args?: string[];
  /**
   * Reads the numbers of passed and failed tests from the runner's report. A stage without `report` counts as one test.
   */
  report?: z.ZodType<Tally>;
}

const jestReport = z
  .object({ numPassedTests: z.number(), numFailedTests: z.number() })
  .transform((report) => ({ passed: report.numPassedTests, failed: report.numFailedTests }));

const playwrightReport = z
  .object({ stats: z.object({ expected: z.number(), unexpected: z.number() }) })
  .transform(({ stats }) => ({ passed: stats.expected, failed: stats.unexpected }));

const JEST_ARGS = ['--ci', '--silent', '--json', `--outputFile=${REPORT_FILE}`];

const STAGES: Stage[] = [
  { script: 'check:types' },
  { script: 'check:lint' },
  { script: 'check:format' },
  { script: 'check:unused' },
  { script: 'check:generated' },
  { script: 'test:unit', args: JEST_ARGS, report: jestReport },
  { script: 'test:backend', args: JEST_ARGS, report: jestReport },
  { script: 'test:phone', args: JEST_ARGS, report: jestReport },
  { script: 'build' },
  { script: 'test:e2e', args: ['--forbid-only', '--reporter=list,json'], report: playwrightReport },
];

function runStage({ script, args = [], report }: Stage): Tally {
  console.log(`\n▸ npm run ${script}`);
  rmSync(REPORT_FILE, { force: true });
  const { status } = spawnSync('npm', ['run', '--silent', script, '--', ...args], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
    env: { ...process.env, PLAYWRIGHT_JSON_OUTPUT_FILE: REPORT_FILE },
  });

  const succeeded = status === 0;
  if (!report || !existsSync(REPORT_FILE)) return { passed: Number(succeeded), failed: Number(!succeeded) };

  const tally = report.parse(JSON.parse(readFileSync(REPORT_FILE, 'utf8')));
  // A runner can fail without a failing test, for example if a test file can't be loaded.
  return succeeded ? tally : { ...tally, failed: Math.max(tally.failed, 1) };
}

runScript(async () => {
  process.env.CHROMIUM_PATH = await findChromium();
  mkdirSync('.local', { recursive: true });

  const results = STAGES.map((stage) => {
    const startedAt = Date.now();
    return { ...stage, ...runStage(stage), seconds: Math.round((Date.now() - startedAt) / 1000) };
  });

  console.log();
  for (const { script, failed, seconds } of results)
    console.log(`${failed ? '✗' : '✓'} ${script} (${seconds} s)`);

  const total = (outcome: keyof Tally) => results.reduce((sum, result) => sum + result[outcome], 0);
  console.log(`${total('passed')} passed, ${total('failed')} failed`);
  process.exitCode = total('failed') ? 1 : 0;
});
