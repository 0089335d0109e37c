// Runs the scripts of `npm start`, `npm run dev` and `npm test`. This file runs before any package is installed, so it
// may use only Node's own modules.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const STAMP_FILE = 'node_modules/.oravine-lock';
const PARENT_CHECK_MS = 500;
const SIGNALS = ['SIGINT', 'SIGTERM', 'SIGHUP'];
const [script, ...args] = process.argv.slice(2);

function fail(message) {
  console.error(message);
  process.exit(1);
}

async function installPackages() {
  const stamp = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  if (existsSync(STAMP_FILE) && readFileSync(STAMP_FILE, 'utf8') === stamp) return;

  console.log('Installing packages (about a minute)…');
  const npm = spawn('npm', ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  // After a signal, npm would keep installing for up to a minute, and disturb the next start.
  const stop = () => npm.kill('SIGKILL') && process.exit(1);
  for (const signal of SIGNALS) process.on(signal, stop);
  const [status] = await once(npm, 'exit');
  for (const signal of SIGNALS) process.off(signal, stop);
  if (status !== 0) fail('The packages did not install. Check your connection and run the command again.');
  writeFileSync(STAMP_FILE, stamp);
}

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19))
  fail(`Node ${process.versions.node} is too old. Install 20.19 or newer.`);

await installPackages();

const loaders = ['--import', 'tsx', '--import', './scripts/withoutNodeNotice.mjs'];
const child = spawn(process.execPath, [...loaders, `scripts/${script}.ts`, ...args], {
  // Through the "ipc" channel, the child notices if this process is killed.
  stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
});
for (const signal of SIGNALS) process.on(signal, () => child.kill(signal));
// A signal ends the shell that npm runs in between, but the shell doesn't pass the signal on. So check whether the
// shell still runs.
const shell = process.ppid;
if (process.env.npm_lifecycle_event)
  setInterval(() => process.ppid === shell || child.kill(), PARENT_CHECK_MS).unref();
child.on('exit', (code) => process.exit(code ?? 1));
