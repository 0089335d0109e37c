import { fork } from 'node:child_process';
import path from 'node:path';

import type { BackendAddress, BackendOptions, RunningBackend } from '../backendOptions';
import { PROJECT_ROOT } from '../projectPaths';

export type SpawnedBackend = RunningBackend & { pid: number | undefined; crash: () => Promise<void> };

/** Runs `startBackend` in a separate process, where a test's mocks, fake timers and module loader don't affect it. */
export async function spawnBackend(options: BackendOptions = {}): Promise<SpawnedBackend> {
  const child = fork(path.join(__dirname, 'backendProcess.ts'), {
    cwd: PROJECT_ROOT,
    execArgv: ['--import', 'tsx', '--import', './scripts/withoutNodeNotice.mjs'],
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  const exited = new Promise<void>((resolve) => child.once('exit', () => resolve()));
  const stop = async () => {
    if (child.connected) child.disconnect();
    await exited;
  };
  const crash = async () => {
    child.kill('SIGKILL');
    await exited;
  };

  child.send(options);
  const outcome = await new Promise<BackendAddress | { failure: string }>((resolve) => {
    child.once('message', resolve);
    child.once('exit', () => resolve({ failure: 'its process ended' }));
  });
  if ('failure' in outcome) {
    await stop();
    throw new Error(`The backend did not start: ${outcome.failure}`);
  }
  return { ...outcome, pid: child.pid, stop, crash };
}
