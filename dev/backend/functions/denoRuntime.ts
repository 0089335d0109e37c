import path from 'node:path';

import { PROJECT_ROOT } from '../projectPaths';
import { startServerProcess, type ServerProcess } from '../serverProcess';
import { sendToSocket } from '../socketRequests';

export const DENO_PROGRAM = path.join(PROJECT_ROOT, 'node_modules/deno/deno');
export const DENO_ENV = { ...process.env, DENO_NO_UPDATE_CHECK: '1', NO_COLOR: '1' };

/**
 * Uses only the function's own `deno.json`, like a hosted project, and ignores the lock file and the packages around
 * the function.
 */
export const denoArgs = (command: 'check' | 'run', folder: string) => [
  command,
  '--no-lock',
  '--config',
  path.join(folder, 'deno.json'),
];

export type DenoRuntime = ReturnType<typeof createDenoRuntime>;

export function createDenoRuntime(socketDir: string) {
  const processes = new Map<string, Promise<ServerProcess>>();

  function start(folder: string, socketPath: string, env: Record<string, string | undefined>) {
    const args = [...denoArgs('run', folder), '--allow-all', path.join(folder, 'index.ts')];
    return startServerProcess(DENO_PROGRAM, args, {
      env: { ...DENO_ENV, ...env, DENO_SERVE_ADDRESS: `unix:${socketPath}` },
      isReady: () => sendToSocket(socketPath, { method: 'OPTIONS', path: '/' }).then(() => true),
    });
  }

  return {
    async call(folder: string, request: Request, env: Record<string, string | undefined>): Promise<Response> {
      const socketPath = path.join(socketDir, path.basename(folder));
      const running = processes.get(folder) ?? start(folder, socketPath, env);
      processes.set(folder, running);
      await running;

      const { pathname, search } = new URL(request.url);
      const { status, headers, body } = await sendToSocket(socketPath, {
        method: request.method,
        path: pathname + search,
        headers: Object.fromEntries(request.headers),
        body: Buffer.from(await request.arrayBuffer()),
      });
      const answered = Object.entries(headers).map(([name, value]) => [name, String(value)]);
      return new Response(body.length > 0 ? new Uint8Array(body) : null, {
        status,
        headers: Object.fromEntries(answered),
      });
    },
    async stop(): Promise<void> {
      for (const running of processes.values()) await running.then(({ stop }) => stop());
    },
  };
}
