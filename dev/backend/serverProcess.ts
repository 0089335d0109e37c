import { spawn, type SpawnOptions } from 'node:child_process';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

const READY_TIMEOUT_MS = 60_000;
const POLL_MS = 15;
const OUTPUT_KEPT = 4000;

/**
 * A shell script that replaces itself with the server. In the background, it waits until its input closes, and then
 * interrupts the server. The system closes that input when this process ends, even after `kill -9`. So the server never
 * keeps running alone.
 */
const TETHER = 'exec 3<&0; (read -r _ <&3; kill -INT $$) >/dev/null 2>&1 & exec "$@" 3<&-';

export type ServerProcess = { stop: () => Promise<void> };

type ServerOptions = Pick<SpawnOptions, 'cwd' | 'env' | 'uid' | 'gid'> & {
  isReady: () => Promise<boolean>;
  /** True if nothing works without this server. If it ends unexpectedly, this process prints a message and ends too. */
  isVital?: boolean;
  onOutput?: (text: string) => void;
};

export async function startServerProcess(
  command: string,
  args: string[],
  { isReady, isVital, onOutput, ...options }: ServerOptions,
): Promise<ServerProcess> {
  const child = spawn('/bin/sh', ['-c', TETHER, 'sh', command, ...args], {
    ...options,
    detached: true,
    stdio: ['pipe', 'ignore', 'pipe'],
  });
  const state = { output: '', running: true, isServing: false };
  const record = (text: unknown) => {
    state.output = (state.output + String(text)).slice(-OUTPUT_KEPT);
  };
  child.stderr.setEncoding('utf8').on('data', record);
  if (onOutput) child.stderr.on('data', onOutput);
  child.on('error', record);
  const ended = new Promise<void>((resolve) => {
    child.once('close', () => {
      state.running = false;
      resolve();
      if (!isVital || !state.isServing) return;
      console.error(
        `${path.basename(command)} has ended unexpectedly, and the backend with it. Start it again.`,
      );
      process.exit(1);
    });
  });
  const stop = async () => {
    state.isServing = false;
    child.stdin.destroy();
    await ended;
  };

  const deadline = Date.now() + READY_TIMEOUT_MS;
  while (state.running && Date.now() < deadline) {
    if (await isReady().catch(() => false)) {
      state.isServing = true;
      return { stop };
    }
    await sleep(POLL_MS);
  }
  await stop();
  throw new Error(`${command} did not start:\n${state.output}`);
}
